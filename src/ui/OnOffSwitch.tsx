import { Switch, type SwitchProps } from 'react-native';
import { RN_SWITCH_TRACK, SHADE } from './palette';

/** The one switch of the app. */
export function OnOffSwitch(props: SwitchProps) {
  return <Switch trackColor={RN_SWITCH_TRACK} {...WHITE_THUMB} {...props} />;
}

/** The browser has a second name for the thumb while it is on. */
const WHITE_THUMB = { thumbColor: SHADE.white, activeThumbColor: SHADE.white } as SwitchProps;
