/*
 * Sends its props, without `children`, as a query to `useLayouts` and hands the result to
 * `WhenLoaded`, with `children` as the function that draws the layouts.
 */
import type { ReactNode } from "react";
import WhenLoaded from "../../loading/WhenLoaded";
import { type LayoutChoice, type LayoutQuery, useLayouts } from "./useLayouts";

type LayoutQueryLoaderProps = LayoutQuery & { children: (layouts: readonly LayoutChoice[]) => ReactNode };

/** Draws the layouts that answer a query. */
export default function LayoutQueryLoader({ children, ...question }: LayoutQueryLoaderProps) {
  return (
    <WhenLoaded of={useLayouts(question)} skeleton={null}>
      {children}
    </WhenLoaded>
  );
}
