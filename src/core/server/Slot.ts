/** Something that this layer uses and a higher one provides when the client starts. */
export class Slot<T> {
  /** `provided` serves until a higher layer gives its own. */
  constructor(
    private readonly name: string,
    private provided?: T,
  ) {}

  fill(value: T): void {
    this.provided = value;
  }

  get value(): T {
    if (!this.provided) throw new Error(`Nothing provides the ${this.name} yet`);
    return this.provided;
  }
}
