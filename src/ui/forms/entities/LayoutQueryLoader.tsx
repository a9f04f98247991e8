import type { ReactNode } from "react";
import WhenLoaded from "../../components/WhenLoaded";
import { type LayoutChoice, useLayouts } from "./useLayouts";

type LayoutQueryLoaderProps = {
  query: string;
  /** With the documents. */
  full?: boolean;
  children: (layouts: readonly LayoutChoice[]) => ReactNode;
};

/** Draws the layouts that answer a query. */
export default function LayoutQueryLoader({ query, full, children }: LayoutQueryLoaderProps) {
  return (
    <WhenLoaded of={useLayouts(query, full)} skeleton={null}>
      {children}
    </WhenLoaded>
  );
}
