import { LocalStore } from "../../../core/support/storage/LocalStore";

/** What the bank asks for. Two half fields share a row. */
export const billingFields = [
  { key: "name", id: "billing.name", text: "Billing name", autoComplete: "cc-name" },
  { key: "address_line1", id: "billing.line1", text: "Address", autoComplete: "address-line1" },
  {
    key: "address_line2",
    id: "billing.line2",
    text: "Suite or street number",
    autoComplete: "address-line2",
  },
  { key: "address_city", id: "billing.city", text: "City", autoComplete: "address-level2", isHalf: true },
  {
    key: "address_state",
    id: "billing.state",
    text: "State/Province",
    autoComplete: "address-level1",
    isHalf: true,
  },
  { key: "address_country", id: "billing.country", text: "Country", autoComplete: "country", isHalf: true },
  { key: "address_zip", id: "billing.zip", text: "Post code", autoComplete: "postal-code", isHalf: true },
] as const;

export type BillingDetails = Record<(typeof billingFields)[number]["key"], string>;

/** Most houses are found without the second line of an address, and many countries have no states. */
export const isGiven = (billing: BillingDetails, key: keyof BillingDetails): boolean =>
  key === "address_line2" || key === "address_state" || billing[key].trim() !== "";

const itemOf = (key: string) => `payment:${key}`;

export const rememberBilling = (key: keyof BillingDetails, text: string): void =>
  LocalStore.Instance.setOrgItem(itemOf(key), text);

export const rememberedBilling = (): BillingDetails =>
  Object.fromEntries(
    billingFields.map(({ key }) => [key, LocalStore.Instance.getOrgItem(itemOf(key), "")]),
  ) as BillingDetails;
