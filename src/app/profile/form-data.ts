type Part = string | number | boolean | File | null | undefined;

/** One part a field, yes and no as "true" and "false". Fields without a value are left out. */
export function toFormData<Fields extends { readonly [Name in keyof Fields]: Part }>(
  fields: Fields,
): FormData {
  const form = new FormData();
  for (const [name, value] of Object.entries<Part>(fields)) {
    if (value == null || value === '') continue;
    form.set(name, value instanceof File ? value : String(value));
  }
  return form;
}
