const scripts = new Map<string, { loading: Promise<true>; isLoaded: boolean }>();

/** The few operations that change the page itself. */
export const DomUtils = {
  /**
   * Resolves once the script is there. Whoever asks for one that is already on its way waits at most 3 seconds
   * for it; a script that failed is loaded anew at the next call.
   */
  loadScript(url: string): Promise<true> {
    const known = scripts.get(url);
    if (known?.isLoaded) {
      console.log(`already loaded ${url}`);
      return Promise.resolve(true);
    }
    if (known) {
      const patience = new Promise<true>((resolve) => setTimeout(() => resolve(true), 3000));
      return Promise.race([known.loading, patience]);
    }
    console.log(`loading ${url}`);
    const loading = new Promise<true>((resolve, reject) => {
      const script = document.createElement("script");
      script.src = url;
      script.async = true;
      script.onload = () => {
        scripts.set(url, { loading, isLoaded: true });
        resolve(true);
      };
      script.onerror = (failure) => {
        scripts.delete(url);
        script.remove();
        reject(failure);
      };
      document.body.appendChild(script);
    });
    scripts.set(url, { loading, isLoaded: false });
    return loading;
  },

  /** Adds the class `cls` to every element that has the class `className`. */
  applyClass(className: string, cls: string): void {
    for (const element of elementsOf(className)) element.classList.add(cls);
  },

  removeClass(className: string, cls: string): void {
    for (const element of elementsOf(className)) element.classList.remove(cls);
  },

  changeFavIcon(href: string): void {
    // Some browsers only take a new icon from a new element.
    const icon = document.createElement("link");
    icon.id = "dynamic-favicon";
    icon.rel = "shortcut icon";
    icon.href = href;
    document.getElementById(icon.id)?.replaceWith(icon);
  },
};

function elementsOf(className: string): Element[] {
  return [...document.getElementsByClassName(className)];
}

/** Where the caret stands in an editable element. */
export function getCaretPosition(element: Element): number {
  const selection = window.getSelection();
  if (!selection?.rangeCount) return 0;
  const range = selection.getRangeAt(0);
  return range.commonAncestorContainer.parentNode === element ? range.endOffset : 0;
}
