/*
 * Shows when and from where a person last signed in. Name and time come straight from the record,
 * while the address and its place come from what locate returns. That has the same shape with or
 * without a lookup, so unknown details leave their rows in place without a value; only the flag's
 * row is left out.
 */
import type { ReactNode } from "react";
import { FormattedMessage } from "react-intl";
import { useLatest } from "../../../core/support/state/useLatest";
import { FieldKind } from "../../../ui/forms/FieldKind";
import FieldValueDisplay from "../../../ui/forms/FieldValueDisplay";
import LoadingSpinner from "../../../ui/loading/LoadingSpinner";
import WhenLoaded from "../../../ui/loading/WhenLoaded";
import type { AdminTabProps } from "../../frame/AdminTabProps";
import { type IpLocation, IpLookup } from "./IpLookup";

/** Where a person signed in last. */
export default function UserLocationTab({ view }: AdminTabProps) {
  const address = view.currentSignInIp as string | null;
  // The address is the only dependency, so a change to other fields of the record starts no new
  // lookup.
  const location = useLatest(() => locate(address), [address]);
  // The answer's own location holds facts about the country, hence its other name here. It may be
  // missing, and so may its languages, of which the first is shown.
  return (
    <WhenLoaded of={location} skeleton={<LoadingSpinner sending circle />}>
      {({ ip, country_name, region_name, city, location: country }) => (
        <table className="record-table">
          <tbody>
            <Row id="search.filter.name" text="Name">
              <FieldValueDisplay value={view.name} />
            </Row>
            <Row id="admin.user.currentSignInAt" text="Last signed in">
              <FieldValueDisplay display={FieldKind.DATE_READONLY} value={view.currentSignInAt} />
            </Row>
            <Row id="admin.user.ip" text="Last signed in from">
              <FieldValueDisplay value={ip} />
            </Row>
            <Row id="admin.user.country_name" text="Country">
              <FieldValueDisplay value={country_name} />
            </Row>
            <Row id="admin.user.region_name" text="Region">
              <FieldValueDisplay value={region_name} />
            </Row>
            <Row id="admin.user.city" text="City">
              <FieldValueDisplay value={city} />
            </Row>
            <Row id="admin.user.countryLanguage" text="Country language">
              <FieldValueDisplay value={country?.languages?.[0]?.name} />
            </Row>
            {country?.country_flag && (
              <Row id="admin.user.flag" text="Flag">
                <FieldValueDisplay display={FieldKind.IMAGE} value={country.country_flag} />
              </Row>
            )}
          </tbody>
        </table>
      )}
    </WhenLoaded>
  );
}

/** Nobody knows the place of this machine, nor of somebody who never signed in. */
function locate(address: string | null): Promise<IpLocation> | IpLocation {
  // Null gives an undefined ip and "localhost" gives itself, both at once and without a request.
  // Any other address that isn't empty is looked up.
  return address && address !== "localhost" ? IpLookup.lookupInfo(address) : { ip: address ?? undefined };
}

/**
 * The id picks the translated heading, and text stands in when there is no translation.
 */
const Row = ({ id, text, children }: { id: string; text: string; children: ReactNode }) => (
  <tr>
    <th scope="row">
      <FormattedMessage id={id} defaultMessage={text} />
    </th>
    <td>{children}</td>
  </tr>
);
