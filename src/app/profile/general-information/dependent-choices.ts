import { signal } from '@angular/core';
import { type Observable, firstValueFrom } from 'rxjs';

/** Choices that hang on another answer. Only the newest question is answered. */
export class DependentChoices<Question, Option> {
  private readonly newest = signal<object | undefined>(undefined);
  private readonly known = signal<readonly Option[]>([]);
  private readonly unanswered = signal<Question | undefined>(undefined);
  /** None while they are on their way. */
  readonly options = signal<readonly Option[] | undefined>([]);

  constructor(private readonly ask: (question: Question) => Observable<readonly Option[]>) {}

  set(options: readonly Option[]): void {
    this.newest.set(undefined);
    this.unanswered.set(undefined);
    this.known.set(options);
    this.options.set(options);
  }

  /** The choices; nothing when they can't be fetched (those before them stay), or are asked for anew. */
  async load(question: Question): Promise<readonly Option[] | undefined> {
    const turn = {};
    this.newest.set(turn);
    this.options.set(undefined);
    const found = await firstValueFrom(this.ask(question)).catch(() => undefined);
    if (this.newest() !== turn) return undefined;
    this.set(found ?? this.known());
    if (!found) this.unanswered.set(question);
    return found;
  }

  /** At a tap on the field: choices that couldn't be fetched are asked for once more. */
  retry(): void {
    const question = this.unanswered();
    if (question !== undefined) void this.load(question);
  }
}
