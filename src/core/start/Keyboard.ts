import { shellPlugins } from "../device/plugins";
import { Platform } from "../support/platform/Platform";
import { nextId } from "../support/records/ids";

type KeyboardListener = (isOpen: boolean) => void;

/** The phone's soft keyboard. Screens follow it to keep what is being written in view. */
export class Keyboard {
  static isOpen = false;
  /** Somebody has closed it. On Android, the field in which they wrote keeps the focus. */
  static isPutAway = false;
  private static listeners: { id: string; fn: KeyboardListener }[] = [];

  static configureKeyboard(): void {
    const keyboard = shellPlugins().Keyboard;
    if (Platform.isIOS) keyboard?.hideFormAccessoryBar?.(true);
    keyboard?.shrinkView?.(true);
    keyboard?.setResizeMode?.("native");
  }

  static listenForEvents(): void {
    console.log("Register listen for events");
    if (!shellPlugins().Keyboard) return;
    window.addEventListener("keyboardDidShow", () => Keyboard.follow(true));
    window.addEventListener("keyboardDidHide", () => Keyboard.follow(false));
  }

  static openKeyboard(): void {
    shellPlugins().Keyboard?.show?.();
  }

  static closeKeyboard(): void {
    shellPlugins().Keyboard?.hide?.();
  }

  static subscribe(fn: KeyboardListener): string {
    const id = String(nextId());
    Keyboard.listeners = [...Keyboard.listeners, { id, fn }];
    return id;
  }

  static unsubscribe(id?: string): void {
    Keyboard.listeners = Keyboard.listeners.filter((listener) => listener.id !== id);
  }

  static callList(isOpen: boolean): void {
    for (const { fn } of Keyboard.listeners) fn(isOpen);
  }

  private static follow(isOpen: boolean) {
    Keyboard.isOpen = isOpen;
    Keyboard.isPutAway = !isOpen;
    // The keyboard may have changed again until then: listeners learn what is true now.
    setTimeout(() => Keyboard.callList(Keyboard.isOpen));
  }
}
