import { dayjs } from "../../core/support/dates/dates";
import { Platform } from "../../core/support/platform/Platform";
import type { ProgramEnrolment } from "./ProgramEnrolment";

const day = (date?: string | null) => (date ? dayjs(date).format("ll") : "");
const roleLetter = (role?: string | null) => (role ?? "").charAt(0).toUpperCase();

export default function ProgramEnrolmentTable({ ls }: { ls: readonly ProgramEnrolment[] }) {
  return (
    <table className="table table-sm profile-table profile-enrolments">
      <tbody>
        {ls.map(({ id, baseName, startDate, endDate, state, cohortName, role }, index) => (
          <tr key={`${id} ${index}`}>
            {!Platform.isPhone && <td>{index + 1}</td>}
            <td>{baseName}</td>
            <td>{Platform.isPhone ? day(startDate) : `${day(startDate)} - ${day(endDate)}`}</td>
            <td>{state}</td>
            <td>{cohortName}</td>
            <td>{roleLetter(role)}</td>
          </tr>
        ))}
      </tbody>
    </table>
  );
}
