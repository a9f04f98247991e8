/** Tells a component's late callbacks whether it is still on screen. */
export class MountGuard {
  private mounted = false;

  mount(): void {
    this.mounted = true;
  }

  unmount(): void {
    this.mounted = false;
  }

  get isMounted(): boolean {
    return this.mounted;
  }

  get notMounted(): boolean {
    return !this.mounted;
  }
}
