import { useSyncExternalStore } from "react";
import { AppContext } from "../../core/server/AppContext";
import { useLatest } from "../../core/support/state/useLatest";
import AddressNote from "../../dispatch/address/AddressNote";
import { newAddress } from "../../dispatch/address/newAddress";
import { writerFacts } from "../../dispatch/address/writerFacts";
import type { LayoutDocument } from "../LayoutDocument";
import { savedTrackers } from "./formDraft";

type FormReadersProps = {
  layout: LayoutDocument;
  /** Whose page it is. */
  context?: string;
};

/** An editor above the page, or another window, gives the focus back when somebody has chosen other readers there. */
function followFocus(changed: () => void): () => void {
  document.addEventListener("focusin", changed);
  return () => document.removeEventListener("focusin", changed);
}

/** Who will read what is filled in here. */
export default function FormReaders({ layout, context = AppContext.userId }: FormReadersProps) {
  const facts = useSyncExternalStore(followFocus, () =>
    JSON.stringify(savedTrackers(layout).map(writerFacts)),
  );
  const { data: addresses } = useLatest(() => addressesOf(layout, context), [layout, context, facts]);
  return addresses?.map((address) => <AddressNote key={JSON.stringify(address)} address={address} />);
}

async function addressesOf(layout: LayoutDocument, userId: string) {
  const all = savedTrackers(layout).map((id) => newAddress(id, { people: [userId] }));
  return [...new Map((await Promise.all(all)).map((address) => [JSON.stringify(address), address])).values()];
}
