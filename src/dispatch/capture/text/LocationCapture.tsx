import { useEffect, useState } from "react";
import { DomUtils } from "../../../core/support/DomUtils";
import LocationMap from "../../../ui/components/LocationMap";
import { asText } from "../../../ui/forms/text/asText";
import type { CaptureControlProps } from "../CaptureControlProps";
import { titleOf } from "../CaptureProperty";
import PlaceSearch from "./PlaceSearch";
import TextCapture from "./TextCapture";

/** An address, with suggestions where the client has a maps service. */
export default function LocationCapture(props: CaptureControlProps) {
  const { component, value, onChange, disabled } = props;
  const [isReady, setReady] = useState(false);

  useEffect(() => {
    if (!LocationMap.key) return;
    let isShown = true;
    DomUtils.loadScript(LocationMap.api).then(
      () => isShown && setReady(true),
      () => {},
    );
    return () => {
      isShown = false;
    };
  }, []);

  if (!isReady) return <TextCapture {...props} disabled={disabled || Boolean(LocationMap.key)} />;
  return (
    <PlaceSearch
      label={titleOf(component)}
      value={asText(value)}
      searchOptions={component.$capture?.searchOptions}
      onChange={onChange}
      disabled={disabled}
    />
  );
}
