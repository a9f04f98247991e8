import { Tab, Tabs } from "@mui/material";
import { FormattedMessage } from "react-intl";

type BarTab<Value> = {
  value: Value;
  /** Message id of the English `text`. */
  id: string;
  text: string;
  className?: string;
};

type TabBarProps<Value> = { tabs: readonly BarTab<Value>[]; value: Value; onChange: (value: Value) => void };

/** Tabs on one line, which scrolls where they don't fit. */
export default function TabBar<Value>({ tabs, value, onChange }: TabBarProps<Value>) {
  return (
    <Tabs
      value={value}
      variant="scrollable"
      scrollButtons="auto"
      onChange={(_, chosen: Value) => onChange(chosen)}
    >
      {tabs.map(({ value: own, id, text, className }) => (
        <Tab
          key={id}
          value={own}
          className={className}
          label={<FormattedMessage id={id} defaultMessage={text} />}
        />
      ))}
    </Tabs>
  );
}
