import { inject } from '@angular/core';
import {
  hidden,
  type LogicFn,
  type PathKind,
  type SchemaPath,
  type SchemaPathRules,
} from '@angular/forms/signals';
import { judge, patternFault, requireAnswer } from '../forms/form-rules';
import { PermissionsService } from '../settings/permissions.service';
import type { ProfileFieldPermission, ProfileSection } from './profile-field-permissions';

/** Where the agency decides about a field. */
export interface ProfileFieldRule {
  readonly section: ProfileSection;
  /** Granted, the field is shown. */
  readonly viewKey: ProfileFieldPermission;
  /** Granted, the field needs an answer while it is shown. */
  readonly requiredKey?: ProfileFieldPermission;
  readonly pattern?: RegExp;
  /** Said of an entry that doesn't fit the pattern. */
  readonly patternMessage?: string;
}

/**
 * Puts the agency's rules for one field into a form's schema. They follow the candidate's record: when it
 * arrives late, or another career field is tried out, the form changes by itself. A rule that depends on
 * other answers is given as a function.
 */
export function setProfileFormPermissions<Value, Kind extends PathKind = PathKind.Root>(
  path: SchemaPath<Value, SchemaPathRules.Supported, Kind>,
  rule: ProfileFieldRule | NoInfer<LogicFn<Value, ProfileFieldRule, Kind>>,
): void {
  const permissions = inject(PermissionsService);
  const ruleOf = typeof rule === 'function' ? rule : () => rule;
  const isGranted = (section: ProfileSection, key: ProfileFieldPermission | undefined) =>
    key !== undefined && permissions.hasOrganizationProfilePermission(section, key);

  hidden(path, {
    when: (field) => {
      const { section, viewKey } = ruleOf(field);
      return !isGranted(section, viewKey);
    },
  });
  requireAnswer(path, {
    when: (field) => {
      const { section, requiredKey } = ruleOf(field);
      return isGranted(section, requiredKey);
    },
  });
  judge(path, (field) => {
    const { pattern, patternMessage } = ruleOf(field);
    return pattern && patternFault(field.value(), pattern, patternMessage);
  });
}
