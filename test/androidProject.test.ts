import { readFileSync } from 'node:fs';
import { PermissionsAndroid } from 'react-native';
import { name } from '../app.json';

const SOURCE = 'android/app/src/main';

/** Nobody is asked for the first; the page of the face check asks for the others by itself. */
const OTHERS = ['INTERNET', 'RECORD_AUDIO', 'MODIFY_AUDIO_SETTINGS'];

test('the Android project declares just the permissions that the app asks for', () => {
  const manifest = readFileSync(`${SOURCE}/AndroidManifest.xml`, 'utf8');
  const declared = [...manifest.matchAll(/<uses-permission android:name="([^"]+)"/g)];
  const words = readFileSync('src/platform/permissions.ts', 'utf8').match(/\w+/g);
  const asked = Object.entries(PermissionsAndroid.PERMISSIONS)
    .filter(([word]) => words?.includes(word))
    .map(([, permission]) => permission);
  expect(asked).toContain('android.permission.CAMERA');
  expect(declared.map(([, permission]) => permission).sort()).toEqual(
    [...asked, ...OTHERS.map((word) => `android.permission.${word}`)].sort(),
  );
});

test('the Android project starts the component that the app registers', () => {
  const activity = readFileSync(`${SOURCE}/java/com/qiv/merchant/MainActivity.kt`, 'utf8');
  expect(activity).toContain(`getMainComponentName() = "${name}"`);
});
