/*
 * Lists products with icon, title and description, for reading only.
 */
import { useState } from "react";
import CellCard from "../CellCard";
import type { CellProps } from "../CellProps";
import "./purchase.css";

type CatalogSettings = { products?: { icon?: string; title?: string; description?: string }[] };

/** What an org offers. */
export default function MarkupCatalog({ cell }: CellProps<CatalogSettings>) {
  // Keeps the list from the first render, so later changes to the cell show only after a remount.
  // As its order stays fixed, the index can serve as key below.
  const [products] = useState(() => cell.products ?? []);
  return (
    <CellCard cell={cell}>
      {products.map(({ icon, title, description }, index) => (
        <div key={index} className="catalog-product">
          {icon && <img src={icon} alt="product" width={60} height={60} />}
          <div>
            <h3>{title}</h3>
            <small>{description}</small>
          </div>
        </div>
      ))}
    </CellCard>
  );
}
