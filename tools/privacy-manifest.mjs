// What an iPhone's owner can read in the store before the app is installed: what it collects, and what for.
const forTheApp = ['AppFunctionality'];
const collected = {
  // The candidate's record: contact, social security number, resume, licences, compliance file, pay, messages.
  Name: forTheApp,
  EmailAddress: forTheApp,
  PhoneNumber: forTheApp,
  PhysicalAddress: forTheApp,
  OtherUserContactInfo: forTheApp,
  Health: forTheApp,
  OtherFinancialInfo: forTheApp,
  OtherDataTypes: forTheApp,
  PhotosorVideos: forTheApp,
  CustomerSupport: forTheApp,
  OtherUserContent: forTheApp,
  UserID: forTheApp,
  SearchHistory: forTheApp,
  // Pushes go to a device; which advertisement has brought somebody is told with its id.
  DeviceID: [...forTheApp, 'Analytics', 'DeveloperAdvertising'],
  ProductInteraction: ['Analytics'],
};

/** What the phone's own stores and files are used for, by the numbers that Apple has given the reasons. */
const used = { UserDefaults: 'CA92.1', FileTimestamp: 'C617.1' };

const dictionary = (entries) =>
  `<dict>${Object.entries(entries)
    .map(([key, value]) => `<key>NSPrivacy${key}</key>${value}`)
    .join('')}</dict>`;
const array = (items) => `<array>${items.join('')}</array>`;
const text = (value) => `<string>${value}</string>`;

const manifest = dictionary({
  Tracking: '<false/>',
  TrackingDomains: array([]),
  CollectedDataTypes: array(
    Object.entries(collected).map(([type, purposes]) =>
      dictionary({
        CollectedDataType: text(`NSPrivacyCollectedDataType${type}`),
        CollectedDataTypeLinked: '<true/>',
        CollectedDataTypeTracking: '<false/>',
        CollectedDataTypePurposes: array(
          purposes.map((purpose) => text(`NSPrivacyCollectedDataTypePurpose${purpose}`)),
        ),
      }),
    ),
  ),
  AccessedAPITypes: array(
    Object.entries(used).map(([type, reason]) =>
      dictionary({
        AccessedAPIType: text(`NSPrivacyAccessedAPICategory${type}`),
        AccessedAPITypeReasons: array([text(reason)]),
      }),
    ),
  ),
});

export const privacyManifest = `<?xml version="1.0" encoding="UTF-8"?>
<!DOCTYPE plist PUBLIC "-//Apple//DTD PLIST 1.0//EN" "http://www.apple.com/DTDs/PropertyList-1.0.dtd">
<plist version="1.0">${manifest}</plist>
`;
