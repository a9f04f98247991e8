/** Something that others follow. */
export class Listeners {
  readonly #followers = new Set<() => void>();

  /** Answers with the way to stop. */
  readonly listen = (follower: () => void): (() => void) => {
    this.#followers.add(follower);
    return () => this.#followers.delete(follower);
  };

  protected get isFollowed(): boolean {
    return this.#followers.size > 0;
  }

  protected tell(): void {
    // Who stops or joins meanwhile doesn't disturb the others.
    for (const follower of [...this.#followers]) follower();
  }
}
