import { Autocomplete } from "@mui/material";
import { useEffect, useState } from "react";
import { useIntl } from "react-intl";
import FieldInput from "../../../ui/forms/FieldInput";

type Suggestion = { description: string };
type SuggestionService = {
  getPlacePredictions(request: object, answer: (suggestions: Suggestion[] | null) => void): unknown;
};
type PlaceLibrary = { AutocompleteService: new () => SuggestionService };

const placeLibrary = () => (window as { google?: { maps?: { places?: PlaceLibrary } } }).google?.maps?.places;

type PlaceSearchProps = {
  label?: string;
  value: string;
  searchOptions?: object;
  onChange: (address: string) => void;
  disabled?: boolean;
};

/** An address entry that suggests places. The maps service's script must be there. */
export default function PlaceSearch({ label, value, searchOptions, onChange, disabled }: PlaceSearchProps) {
  const intl = useIntl();
  const [typed, setTyped] = useState("");
  const [found, setFound] = useState<{ typed: string; places: string[] }>();

  // Each question to the service is paid for, so it waits for a pause in the typing.
  useEffect(() => {
    const library = placeLibrary();
    if (!typed.trim() || !library) return;
    let isLatest = true;
    const pause = setTimeout(() => {
      new library.AutocompleteService().getPlacePredictions({ ...searchOptions, input: typed }, (places) => {
        if (isLatest) setFound({ typed, places: (places ?? []).map(({ description }) => description) });
      });
    }, 300);
    return () => {
      isLatest = false;
      clearTimeout(pause);
    };
  }, [typed, searchOptions]);

  const isLoading = Boolean(typed.trim() && placeLibrary()) && found?.typed !== typed;
  return (
    <Autocomplete
      freeSolo
      disableClearable
      disabled={disabled}
      options={isLoading || !typed ? [] : (found?.places ?? [])}
      filterOptions={(places) => places}
      loading={isLoading}
      loadingText={intl.formatMessage({ id: "label.loading", defaultMessage: "Loading..." })}
      inputValue={value}
      onInputChange={(_, text, reason) => {
        if (reason === "reset") return;
        setTyped(text);
        onChange(text);
      }}
      onChange={(_, place) => {
        setTyped("");
        onChange(place);
      }}
      renderInput={(input) => <FieldInput {...input} label={label} />}
    />
  );
}
