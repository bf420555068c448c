// Writes into the phone projects what the app needs there; Capacitor runs it after every "cap add" and "cap sync".
import { existsSync, globSync, readFileSync, writeFileSync } from 'node:fs';
import { notificationIcon } from './images/brand.mjs';
import { launcherPicture } from './images/launcher.mjs';
import { privacyManifest } from './privacy-manifest.mjs';

function edit(file, change) {
  if (existsSync(file)) writeFileSync(file, change(readFileSync(file, 'utf8')));
}

const { version, buildNumber } = JSON.parse(readFileSync('package.json', 'utf8'));
edit('ios/App/App.xcodeproj/project.pbxproj', (text) =>
  text
    .replace(/(MARKETING_VERSION = )[^;]+/g, `$1${version}`)
    .replace(/(CURRENT_PROJECT_VERSION = )[^;]+/g, `$1${buildNumber}`),
);
edit('android/app/build.gradle', (text) =>
  text
    .replace(/(versionName ).+/, `$1"${version}"`)
    .replace(/(versionCode ).+/, `$1${buildNumber}`),
);

// The sample platform stands beside the app, where a phone has nothing.
if (globSync('www/*.js').some((file) => /apiHost:(""|''|``)/.test(readFileSync(file, 'utf8')))) {
  console.warn(
    'This build has no apiHost: on a phone it reaches no platform. See settings.example.md.',
  );
}

// New projects carry the pictures of the tool that makes them.
const pictures = ['android/app/src/main/res/*/*.png', 'ios/App/App/Assets.xcassets/*/*.png'];
for (const file of globSync(pictures)) {
  const picture = launcherPicture(file, readFileSync(file));
  if (picture) writeFileSync(file, picture);
}

const served = readFileSync('.browserslistrc', 'utf8');
const oldest = (browser) => served.match(new RegExp(`^${browser} >= (.+)$`, 'm'))?.[1];
edit('ios/App/App.xcodeproj/project.pbxproj', (text) =>
  text.replace(/(IPHONEOS_DEPLOYMENT_TARGET = )[\d.]+/g, `$1${oldest('ios_saf')}`),
);

// The store refuses an app that doesn't say what it knows of people. Xcode takes in only files that its project names.
edit('ios/App/App.xcodeproj/project.pbxproj', (text) => {
  writeFileSync('ios/App/App/PrivacyInfo.xcprivacy', privacyManifest);
  if (text.includes('PrivacyInfo')) return text;
  const [file, resource] = ['9A3C51E02D0B7F1400C4E101', '9A3C51E12D0B7F1400C4E101'];
  const name = '/* PrivacyInfo.xcprivacy */';
  const inResources = '/* PrivacyInfo.xcprivacy in Resources */';
  return text
    .replace(
      '/* End PBXBuildFile section */',
      `\t\t${resource} ${inResources} = {isa = PBXBuildFile; fileRef = ${file} ${name}; };\n$&`,
    )
    .replace(
      '/* End PBXFileReference section */',
      `\t\t${file} ${name} = {isa = PBXFileReference; lastKnownFileType = text.xml; path = PrivacyInfo.xcprivacy; sourceTree = "<group>"; };\n$&`,
    )
    .replace(/\n\t+\w+ \/\* Info\.plist \*\/,/, `$&\n\t\t\t\t${file} ${name},`)
    .replace(
      /isa = PBXResourcesBuildPhase;[^(]*files = \(/,
      `$&\n\t\t\t\t${resource} ${inResources},`,
    );
});

edit('android/app/src/main/assets/capacitor.config.json', (text) => {
  const config = JSON.parse(text);
  const android = { ...config.android, minWebViewVersion: Number(oldest('chrome')) };
  // Shown where that version is missing. An iPhone brings its own, and the store looks after that one.
  const server = { ...config.server, errorPath: 'assets/cannot-start.html' };
  return JSON.stringify({ ...config, android, server }, null, 2);
});

const information = {
  // Pages are always light, so the bars of the phone must not turn dark with it.
  UIUserInterfaceStyle: '<string>Light</string>',
  // An iPhone ends an app that uses one of these without having said what for.
  NSCameraUsageDescription: '<string>Take pictures of your documents.</string>',
  NSPhotoLibraryUsageDescription: '<string>Choose pictures of your documents.</string>',
  NSPhotoLibraryAddUsageDescription: '<string>Save a document as a picture.</string>',
  NSFaceIDUsageDescription: '<string>Sign in without typing your password.</string>',
  // Only what the phone itself encrypts: its connections and its keychain.
  ITSAppUsesNonExemptEncryption: '<false/>',
};
edit('ios/App/App/Info.plist', (text) =>
  Object.entries(information).reduce((plist, [key, value]) => {
    const others = plist.replace(new RegExp(`\\t<key>${key}</key>\\n.*\\n`), '');
    const end = others.lastIndexOf('</dict>');
    return `${others.slice(0, end)}\t<key>${key}</key>\n\t${value}\n${others.slice(end)}`;
  }, text),
);
// Android would copy a candidate's record to the cloud, and to the next phone.
const everything = ['root', 'file', 'database', 'sharedpref', 'external']
  .map((domain) => `    <exclude domain="${domain}" />\n`)
  .join('');
const noBackup = `<?xml version="1.0" encoding="utf-8"?>
<data-extraction-rules>
  <cloud-backup>
${everything}  </cloud-backup>
  <device-transfer>
${everything}  </device-transfer>
</data-extraction-rules>
`;
// Without one of its own a notification shows the app's icon as a grey square.
const pushIcon = `<meta-data
            android:name="com.google.firebase.messaging.default_notification_icon"
            android:resource="@drawable/ic_notification" />`;
edit('android/app/src/main/AndroidManifest.xml', (text) => {
  writeFileSync('android/app/src/main/res/xml/data_extraction_rules.xml', noBackup);
  writeFileSync('android/app/src/main/res/drawable/ic_notification.xml', notificationIcon);
  // Older versions know the first setting only, newer ones go by the rules; so does a library with its own.
  const settings = [
    'android:allowBackup="false"',
    'android:dataExtractionRules="@xml/data_extraction_rules"',
    'tools:replace="android:allowBackup,android:dataExtractionRules"',
    'xmlns:tools="http://schemas.android.com/tools"',
  ];
  return text
    .replace('android:allowBackup="true"', settings.join('\n        '))
    .replace(
      /\n *<\/application>/,
      text.includes('ic_notification') ? '$&' : `\n\n        ${pushIcon}$&`,
    );
});
edit('android/app/src/main/res/values/styles.xml', (text) =>
  text.replace('Theme.AppCompat.DayNight.NoActionBar', 'Theme.AppCompat.Light.NoActionBar'),
);

// The platform sends pushes to both phones through Firebase, so an iPhone registers there as well. Before
// its package is part of the project, the app does without pushes.
const withFirebase = (code) => `#if canImport(FirebaseMessaging)\n${code}#endif\n`;
const imports = withFirebase('import FirebaseCore\nimport FirebaseMessaging\n');
const start = withFirebase('        FirebaseApp.configure()\n');
const passOnToken = withFirebase(`
    func application(_ application: UIApplication, didRegisterForRemoteNotificationsWithDeviceToken deviceToken: Data) {
        Messaging.messaging().apnsToken = deviceToken
        Messaging.messaging().token { token, error in
            if let token = token {
                NotificationCenter.default.post(name: .capacitorDidRegisterForRemoteNotifications, object: token)
            } else if let error = error {
                NotificationCenter.default.post(name: .capacitorDidFailToRegisterForRemoteNotifications, object: error)
            }
        }
    }

    func application(_ application: UIApplication, didFailToRegisterForRemoteNotificationsWithError error: Error) {
        NotificationCenter.default.post(name: .capacitorDidFailToRegisterForRemoteNotifications, object: error)
    }
`);
edit('ios/App/App/AppDelegate.swift', (text) =>
  text.includes('FirebaseMessaging')
    ? text
    : text
        .replace('@UIApplicationMain', () => `${imports}\n@UIApplicationMain`)
        .replace(/^ *\/\/ Override point.*\n/m, () => start)
        .replace(/^ *func applicationWillResignActive/m, (next) => `${passOnToken}\n${next}`),
);
