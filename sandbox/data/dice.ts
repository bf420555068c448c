/** Picks that look random and are the same in every run, so that walks can rely on them. */
export class Dice {
  #state: number;

  constructor(seed: number) {
    this.#state = seed;
  }

  /** A fraction from 0 up to 1; the mixing keeps neighbouring seeds from giving alike rows. */
  #next(): number {
    this.#state = (this.#state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(this.#state ^ (this.#state >>> 15), this.#state | 1);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  }

  between(low: number, high: number, step = 1): number {
    return low + step * Math.floor(this.#next() * ((high - low) / step + 1));
  }

  pick<Item>(list: readonly Item[]): Item {
    return list[Math.floor(this.#next() * list.length)] as Item;
  }

  chance(percent: number): boolean {
    return this.#next() * 100 < percent;
  }
}
