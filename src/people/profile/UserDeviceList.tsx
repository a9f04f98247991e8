import { FormattedMessage } from "react-intl";
import { dayjs } from "../../core/support/dates/dates";
import { Platform } from "../../core/support/platform/Platform";
import { useLatest } from "../../core/support/state/useLatest";
import FluidLayout from "../../ui/layout/FluidLayout";
import Empty from "../../ui/loading/Empty";
import LoadFailed from "../../ui/loading/LoadFailed";
import { AdminUserService } from "../users/AdminUserService";
import type { UserDevice } from "../users/UserDevice";
import "./tabs.css";

type UserDeviceListProps = {
  id: string;
  /** Height in px that the host needs around the list, when it gives no `height`. */
  margin?: number;
  height?: string;
};

const icons: Record<string, string> = {
  mobile: "fas fa-mobile fa-fw me-2",
  mobile_native: "fal fa-mobile fa-fw me-2",
  web: "fal fa-desktop fa-fw me-2",
};

const day = (date?: string | null) => (date ? dayjs(date).format("ll") : "");
/** "3.1.0-beta" as "3.1.0". */
const shortVersion = (version?: string | null) => version?.split("-")[0];

/** The devices that a user signed in on, the newest first. */
export default function UserDeviceList({ id, margin, height }: UserDeviceListProps) {
  const { data: devices, error, retry } = useLatest(() => loadDevices(id), [id]);
  const heads = Platform.isMobile
    ? ["Version", "Platform", "Updated | created"]
    : ["Installed", "Version", "Platform", "Last update"];
  return (
    <FluidLayout justify="justify-content-left" lg="10" margin={margin} height={height}>
      <table className="table table-sm profile-table">
        <thead>
          <tr>
            {heads.map((head) => (
              <th key={head} scope="col">
                {head}
              </th>
            ))}
          </tr>
        </thead>
        <tbody>
          {devices?.map((device) => (
            <DeviceRow key={device.id} device={device} />
          ))}
        </tbody>
      </table>
      {Boolean(error) && <LoadFailed error={error} onRetry={retry} />}
      {devices?.length === 0 && (
        <Empty icon="mobile" title={<FormattedMessage id="devices.none" defaultMessage="No devices" />} />
      )}
    </FluidLayout>
  );
}

function DeviceRow({ device }: { device: UserDevice }) {
  const { deviceType, appVersion, platformOsFamily, platformOsVersion, createdAt, updatedAt } = device;
  const platform = (
    <td>
      {deviceType && Object.hasOwn(icons, deviceType) && <i aria-hidden className={icons[deviceType]} />}
      {platformOsFamily} {platformOsVersion}
    </td>
  );
  if (Platform.isMobile) {
    return (
      <tr>
        <td>{shortVersion(appVersion)}</td>
        {platform}
        <td>
          <small>
            {day(updatedAt)} | {day(createdAt)}
          </small>
        </td>
      </tr>
    );
  }
  return (
    <tr>
      <td>{day(createdAt)}</td>
      <td>{shortVersion(appVersion)}</td>
      {platform}
      <td>{day(updatedAt)}</td>
    </tr>
  );
}

async function loadDevices(userId: string): Promise<UserDevice[]> {
  const { data } = await AdminUserService.Instance.userDevices(userId);
  return [...(data?.userDevices ?? [])].sort((a, b) => (b.createdAt ?? "").localeCompare(a.createdAt ?? ""));
}
