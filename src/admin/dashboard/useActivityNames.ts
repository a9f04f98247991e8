import { useIntl } from "react-intl";

/** What people read in place of the kinds of channels and of a missing tracker. */
export function useActivityNames() {
  const { formatMessage } = useIntl();
  return {
    chat: {
      "ad-hoc": formatMessage({ id: "admin.dashboard.userChannels", defaultMessage: "User channels" }),
      direct: formatMessage({ id: "channels.direct", defaultMessage: "Direct" }),
      group: formatMessage({ id: "admin.dashboard.system", defaultMessage: "System" }),
      system: formatMessage({ id: "admin.Org", defaultMessage: "Org" }),
    },
    dispatch: {
      none: formatMessage({ id: "admin.dashboard.noTracker", defaultMessage: "No tracker" }),
    },
  };
}
