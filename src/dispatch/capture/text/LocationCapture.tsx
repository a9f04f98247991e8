import { DomUtils } from "../../../core/support/platform/DomUtils";
import { useLatest } from "../../../core/support/state/useLatest";
import { asText } from "../../../ui/forms/text/asText";
import LocationMap from "../../../ui/maps/LocationMap";
import type { CaptureControlProps } from "../CaptureControlProps";
import { titleOf } from "../CaptureProperty";
import PlaceSearch from "./PlaceSearch";
import TextCapture from "./TextCapture";

/** An address, with suggestions where the client has a maps service. */
export default function LocationCapture(props: CaptureControlProps) {
  const { component, value, onChange, disabled } = props;
  const { data: isReady } = useLatest(
    () => (LocationMap.key ? DomUtils.loadScript(LocationMap.api) : undefined),
    [],
  );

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
