/*
 * Fills the labels that identify the player and the build, and shows the debug details only if the
 * configuration enables them.
 */
#include "client/features/account/settings/settings_app_info_view.h"

#include "base/format.h"
#include "client/features/account/settings/settings_view_configuration.h"
#include "engine/scene/game_object.h"

namespace qs::account {
namespace {

// Fixed English texts, not keys to translate; they are written only when debug is enabled.
constexpr const char* kTessalineNativeVersionLabelFormat = "Tessaline Native Version: {0}";
constexpr const char* kGameAccountIdLabelFormat = "Game account id: {0}";

}  // namespace

void SettingsAppInfoView::UpdateAppVersion(const SettingsViewConfiguration& configuration) {
  // The template sets the keys of these labels.
  UserIdText->Translate({}, {configuration.PlatformAccountId});
  VersionText->Translate({}, {configuration.VersionNumber});
  // The order counts: the translated text must expect the build number first and the environment
  // second.
  EnvironmentText->Translate({}, {configuration.BuildNumber, configuration.Environment});
  GitBranchText->Translate({}, {configuration.GitBranch});

  const bool isDebug = configuration.IsDebugEnabled;
  GitBranchText->Owner().SetActive(isDebug);
  if (isDebug) {
    TessalineNativeVersionText->SetText(
        Format(kTessalineNativeVersionLabelFormat, configuration.TessalineNativeVersion));
    GameAccountIdText->SetText(Format(kGameAccountIdLabelFormat, configuration.GameAccountId));
  }
  GameAccountIdPanel->SetActive(isDebug);
  PellacorInfoPanel->SetActive(isDebug);
  // Comes last, so that a container that starts hidden appears with its labels already filled.
  Container->SetActive(true);
}

}  // namespace qs::account
