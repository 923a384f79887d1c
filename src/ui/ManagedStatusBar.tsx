import { StatusBar } from 'react-native';

interface ManagedStatusBarProps {
  barStyle: 'light-content' | 'dark-content';
  backgroundColor?: string;
}

/**
 * Colours the system's status bar for the screen that draws it. The latest one wins; when its screen
 * goes, the one before it counts again.
 */
export function ManagedStatusBar(props: ManagedStatusBarProps) {
  return <StatusBar animated {...props} />;
}
