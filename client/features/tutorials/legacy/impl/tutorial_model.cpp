/*
 * Keeps track of which tutorials exist, were seen or are waiting for their popup. Startup builds
 * the entries from the template asset and the seen status in the service, and a change of the user
 * flags rebuilds them. A manager first claims a tutorial as pending, then marks it as seen. When
 * the last one of a category is seen, the category as a whole can be recorded too, through the
 * service or a user flag.
 */
#include "client/features/tutorials/legacy/impl/tutorial_model.h"

#include <algorithm>
#include <utility>

#include "api/init/records.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/core/utils/library_paths.h"
#include "client/features/account/user_flags_model.h"
#include "client/features/tutorials/tutorial_service.h"
#include "engine/scene/rect_transform.h"

namespace qs::tutorials {
namespace {

// The user flags of the categories that were seen.
constexpr const char* kMetagameFlag = "starscapes_tutorial_metagame";
constexpr const char* kMinigameFlag = "starscapes_tutorial_minigame";

}  // namespace

void TutorialModel::Initialize() {
  _service.TutorialConfigurationUpdated += {this, &TutorialModel::OnSettings};
  // The subscription comes first, so that settings sent during Init are not missed.
  _service.Init();
  _userFlags.UserFlags().OnChange += {this, [this](const auto&) { OnUserFlagsChanged(); }};
}

void TutorialModel::Startup() {
  if (!_settings) return;
  LoadConfiguration();
  // Skipping walks the loaded entries, so it has to follow LoadConfiguration.
  if (!_settings->Show) SkipCategory(TutorialCategory::Main);
}

void TutorialModel::OnUserFlagsChanged() {
  // Before Startup there is nothing to rebuild, and LoadConfiguration reads the flags itself.
  if (!_tutorials.empty()) LoadConfiguration();
}

void TutorialModel::LoadConfiguration() {
  _tutorials.clear();
  const auto asset = _assets.LoadAsset<TutorialsTemplateConfiguration>(utils::LibraryPaths::TutorialTemplatesPath);
  if (!asset) return;
  for (const auto& each : asset->Configurations) {
    // The pointer shares ownership of the whole asset, so a configuration handed out in a payload
    // stays valid after _tutorials is cleared. If two configurations have the same event, the
    // later one wins. One without MarkPopupSeen starts as unseen, whatever the service says.
    _tutorials[each->Event] = {.Configuration = {asset, each.get()},
                               .IsSeen = each->MarkPopupSeen && _service.GetTutorialSeenStatusOfEvent(each->Event)};
  }
  if (_userFlags.GetFlag(kMetagameFlag, false)) SkipCategory(TutorialCategory::Metagame);
  if (_userFlags.GetFlag(kMinigameFlag, false)) SkipCategory(TutorialCategory::Minigame);
}

int TutorialModel::GameConfigurationId() const { return _settings ? _settings->GameConfiguration : 0; }
void TutorialModel::ResetTutorial() { _service.ClearSavedData(); }
void TutorialModel::IncrementSlotPlayCount() { _service.IncrementSlotPlayCount(); }

const TutorialModel::Tutorial* TutorialModel::Find(TutorialEvent tutorial) const {
  const auto found = _tutorials.find(tutorial);
  return found == _tutorials.end() ? nullptr : &found->second;
}
TutorialModel::Tutorial* TutorialModel::Find(TutorialEvent tutorial) {
  return const_cast<Tutorial*>(std::as_const(*this).Find(tutorial));
}

bool TutorialModel::IsTutorialSeen(TutorialEvent tutorial) const {
  const Tutorial* found = Find(tutorial);
  return !found || found->IsSeen;
}

bool TutorialModel::IsTutorialPending(TutorialEvent tutorial) const {
  const Tutorial* found = Find(tutorial);
  return found && found->IsPending;
}

bool TutorialModel::SetTutorialPending(TutorialEvent tutorial) {
  if (IsTutorialSeen(tutorial)) return false;
  // Find cannot return null here, as a missing entry counts as seen. The first call turns the flag
  // from false to true and returns true; a second one finds it set and returns false.
  return !std::exchange(Find(tutorial)->IsPending, true);
}

void TutorialModel::DequeueTutorialPopup(TutorialEvent tutorial) {
  if (Tutorial* found = Find(tutorial)) found->IsPending = false;
}

void TutorialModel::SetTutorialEventIsSeen(TutorialEvent tutorial) {
  Tutorial* found = Find(tutorial);
  if (!found || found->IsSeen || !found->Configuration->MarkPopupSeen) return;
  // Set before the category is checked: in a category of three with two seen, the third would
  // otherwise still count as unseen.
  found->IsSeen = true;
  _service.SetTutorialSeenStatusForEvent(tutorial, true);
  const TutorialCategory category = found->Configuration->Category;
  if (IsCategorySeen(category)) OnCategorySeen(category);
}

void TutorialModel::CopySeenStatus(TutorialEvent tutorial, bool isSeen) {
  // Stored even without an entry, so that a later LoadConfiguration can read it. Unlike
  // SetTutorialEventIsSeen, this can also take the status back, and it does not complete a
  // category.
  _service.SetTutorialSeenStatusForEvent(tutorial, isSeen);
  if (Tutorial* found = Find(tutorial)) found->IsSeen = isSeen;
}

bool TutorialModel::IsCategorySeen(TutorialCategory category) const {
  return std::ranges::none_of(_tutorials, [&](const auto& each) {
    const auto& [event, tutorial] = each;
    // Tutorials without MarkPopupSeen are left out: SetTutorialEventIsSeen does not mark them, so
    // they would hold the category open.
    return tutorial.Configuration->Category == category && tutorial.Configuration->MarkPopupSeen && !tutorial.IsSeen;
  });
}

void TutorialModel::OnCategorySeen(TutorialCategory category) {
  switch (category) {
    case TutorialCategory::Main:
      return _service.SetTutorialIsSeen();
    case TutorialCategory::Minigame:
      return _userFlags.SetFlag(kMinigameFlag, true);
    case TutorialCategory::Metagame:
      return _userFlags.SetFlag(kMetagameFlag, true);
    case TutorialCategory::Collectables:
      return;  // each of them has a user flag of its own
  }
}

void TutorialModel::SkipTutorial(TutorialEvent tutorial) {
  // Skipping one tutorial skips its whole category.
  if (const Tutorial* found = Find(tutorial)) SkipCategory(found->Configuration->Category);
}

void TutorialModel::SkipCategory(TutorialCategory category) {
  for (const auto& [event, tutorial] : _tutorials) {
    if (tutorial.Configuration->Category == category) SetTutorialEventIsSeen(event);
  }
}

void TutorialModel::SetSpotlightTransform(TutorialEvent tutorial, Handle<RectTransform> transform) {
  _spotlights[tutorial] = std::move(transform);
}

CreateTutorialViewPayload TutorialModel::GetTutorialPopupPayload(TutorialEvent tutorial, Action openAction,
                                                                 Action closeAction) {
  const Tutorial* found = Find(tutorial);
  // Configuration is null if the tutorial has no entry. The lookup in _spotlights adds an empty
  // handle if none was set.
  return {.OpenAction = std::move(openAction),
          .CloseAction = std::move(closeAction),
          .Configuration = found ? found->Configuration : nullptr,
          .TutorialEvent = tutorial,
          .SpotlightTransform = _spotlights[tutorial]};
}

}  // namespace qs::tutorials
