import { Log } from "../support/Log";
import { Platform } from "../support/platform/Platform";
import { shellPlugins } from "./plugins";

interface SelectorDescription {
  items: unknown[][];
  title?: string;
  wrapWheelText?: boolean;
  defaultItems?: unknown;
  theme?: string;
  /** "span" asks for a range. */
  variant?: string;
}

export const NativeSelector = {
  /** Fields without a wheel work as in a browser. */
  get isThere(): boolean {
    return Boolean(shellPlugins().SelectorCordovaPlugin);
  },

  /** Shows the phone's wheel picker. */
  show(
    description: SelectorDescription,
    // biome-ignore lint/suspicious/noExplicitAny: the answer has the shape of the items that the caller gave
    success?: (result: any) => void,
    error?: (failure: unknown) => void,
  ): void {
    if (Platform.notNative) {
      Log.error("Not native");
      return;
    }
    const selector = shellPlugins().SelectorCordovaPlugin;
    if (selector) selector.showSelector(description, success, error);
    else Log.error("No selector component avialable");
  },
};
