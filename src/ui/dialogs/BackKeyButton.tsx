/** What a phone's back key does where the button in sight does something else. */
export default function BackKeyButton({ onPress }: { onPress: () => void }) {
  // A dialog gives the focus to the first of its buttons that has a tab stop, in sight or not.
  return <button type="button" hidden tabIndex={-1} data-back-key onClick={onPress} />;
}
