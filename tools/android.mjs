/**
 * `npm run android`: the app on a phone at the cable, or on an emulator, with the simulator behind it.
 * `npm run android -- release` makes the app for the shops instead, and installs nothing.
 */
import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { homedir } from 'node:os';
import { join } from 'node:path';
import { install, run } from './install.mjs';
import { settingsFile } from './settings.mjs';

const gradle = join('node_modules', '@react-native', 'gradle-plugin', 'gradlew');
const sdk = findSdk();
const adb = join(sdk, 'platform-tools', 'adb');
process.env.ANDROID_HOME = sdk;

if (process.argv[2] === 'release') await makeRelease();
else await startOnPhone();

async function makeRelease() {
  process.env.SETTINGS = 'release';
  try {
    settingsFile();
  } catch (error) {
    stop(error.message);
  }
  if (!existsSync('android/key.properties')) {
    stop(
      'android/key.properties is missing. It names the key that signs the release, in four lines:\n' +
        '  storeFile=…\n  storePassword=…\n  keyAlias=…\n  keyPassword=…',
    );
  }
  await install();
  run(gradle, ['-p', 'android', 'assembleRelease']);
  console.log(`The app for the shops is ${built('release').file}`);
}

async function startOnPhone() {
  const processor = processorOfPhone();
  await install();
  run(gradle, ['-p', 'android', 'assembleDebug', `-PreactNativeArchitectures=${processor}`]);
  const { file, id } = built('debug');
  run(adb, ['install', '-r', file]);
  // What the app asks of its own port 8080 comes here, over the cable.
  run(adb, ['reverse', 'tcp:8080', `tcp:${process.env.PORT || 8080}`]);
  await import('./start.mjs');
  run(adb, ['shell', 'am', 'start', id]);
}

function findSdk() {
  const usual = ['Android/Sdk', 'Library/Android/sdk', 'AppData/Local/Android/Sdk'];
  const places = [process.env.ANDROID_HOME, ...usual.map((place) => join(homedir(), place))];
  return (
    places.find((place) => place && existsSync(join(place, 'platform-tools'))) ??
    stop(
      'The Android SDK is missing. Install it with Android Studio; if it lies in a folder of your own ' +
        'choice, name that folder in ANDROID_HOME.',
    )
  );
}

function processorOfPhone() {
  const { status, stdout } = spawnSync(adb, ['shell', 'getprop', 'ro.product.cpu.abi'], {
    encoding: 'utf8',
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  if (status === 0) return stdout.trim();
  return stop(
    'Connect a phone that allows USB debugging, or start an emulator. ANDROID_SERIAL chooses among several.',
  );
}

/** What Gradle tells of the app that it built. */
function built(kind) {
  const folder = `android/app/build/outputs/apk/${kind}`;
  const { applicationId, elements } = JSON.parse(
    readFileSync(`${folder}/output-metadata.json`, 'utf8'),
  );
  return { id: applicationId, file: `${folder}/${elements[0].outputFile}` };
}

function stop(reason) {
  console.error(reason);
  process.exit(1);
}
