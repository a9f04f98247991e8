/** Holds the place of the board of trainers and observers. */
export default function CohortStaffTab() {
  return "ModelStaff";
}
