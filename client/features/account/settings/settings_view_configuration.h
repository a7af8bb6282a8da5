#pragma once

#include <string>

namespace qs::account {

// What the settings show when they open.
struct SettingsViewConfiguration {
  bool IsSfxOn = false;
  bool IsMusicOn = false;

  // Each hides its entry while it is false.
  bool ArePrivacySettingsEnabled = false;
  bool IsPrivatePolicyUrlValid = false;
  bool IsTermsOfServiceUrlValid = false;
  bool IsNoSaleDataUrlValid = false;
  bool IsResponsiblePlayUrlValid = false;
  bool IsAccessibilityUrlValid = false;
  bool IsAccountDeletionEnabled = false;

  std::string PlatformAccountId;
  std::string VersionNumber;
  std::string BuildNumber;
  std::string Environment;
  std::string CurrentLanguageCode;

  // Only a build with the debug console shows these.
  bool IsDebugEnabled = false;
  std::string TessalineNativeVersion;
  std::string GitBranch;
  std::string GameAccountId;
};

}  // namespace qs::account
