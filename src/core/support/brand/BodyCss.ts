import { useEffect } from "react";

/** Classes of the page itself, by which an org's or a brand's styles know what is shown. */
export const BodyCss = {
  addBodyCss: (name: string) => document.body.classList.add(name),
  removeBodyCss: (name: string) => document.body.classList.remove(name),
};

/** The page carries the class while the component is shown. */
export function useBodyCss(name: string): void {
  useEffect(() => {
    BodyCss.addBodyCss(name);
    return () => BodyCss.removeBodyCss(name);
  }, [name]);
}
