import { useContext, useLayoutEffect } from "react";
import { AppContext } from "../../core/server/AppContext";
import { useLatest } from "../../core/support/state/useLatest";
import AddressNote from "../../dispatch/address/AddressNote";
import { newAddress, ownEntryOf } from "../../dispatch/address/newAddress";
import type { LayoutDocument } from "../LayoutDocument";
import { savedTrackers } from "./formDraft";
import { PageContext } from "./usePage";

/** Who will read what is filled in here. The page saves it for them, whatever is chosen elsewhere meanwhile. */
export default function FormReaders({ layout }: { layout: LayoutDocument }) {
  const page = useContext(PageContext);
  const { data: addresses } = useLatest(() => addressesOf(layout), [layout]);
  useLayoutEffect(() => {
    page.addresses = addresses ?? new Map();
  }, [page, addresses]);
  // Its line is there from the start: the fields below don't move away from a finger.
  if (!addresses) return <p className="text-muted">&nbsp;</p>;
  const different = new Map([...addresses.values()].map((one) => [JSON.stringify(one), one]));
  return [...different].map(([key, address]) => <AddressNote key={key} address={address} />);
}

async function addressesOf(layout: LayoutDocument) {
  const trackers = [...new Set(savedTrackers(layout))];
  return new Map(
    await Promise.all(
      trackers.map(async (id) => [id, await newAddress(id, ownEntryOf([AppContext.userId]))] as const),
    ),
  );
}
