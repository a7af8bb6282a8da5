#pragma once

#include <map>
#include <memory>

#include "api/init/forward.h"
#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/tutorials/tutorial_configuration.h"
#include "client/features/tutorials/tutorial_model.h"

namespace qs::account {
class IUserFlagsModel;
}
namespace qs::assets {
class IAssetBundlesService;
}

namespace qs::tutorials {

class ITutorialService;

// A tutorial without a configuration counts as seen.
class TutorialModel final : public Model, public ITutorialModel {
 public:
  void Initialize() override;
  void Reset() override { _tutorials.clear(); }
  // Loads the configuration, unless the backend has sent no settings for these tutorials.
  void Startup();

  int GameConfigurationId() const override;
  void ResetTutorial() override;
  void IncrementSlotPlayCount() override;
  bool IsTutorialSeen(TutorialEvent tutorial) const override;
  bool SetTutorialPending(TutorialEvent tutorial) override;
  void DequeueTutorialPopup(TutorialEvent tutorial) override;
  void SetTutorialEventIsSeen(TutorialEvent tutorial) override;
  void SkipTutorial(TutorialEvent tutorial) override;
  void SetSpotlightTransform(TutorialEvent tutorial, Handle<RectTransform> transform) override;
  CreateTutorialViewPayload GetTutorialPopupPayload(TutorialEvent tutorial, Action openAction,
                                                    Action closeAction) override;

  bool IsTutorialPending(TutorialEvent tutorial) const;
  // Takes over what the backend remembers, even if the player has seen the tutorial on this device.
  void CopySeenStatus(TutorialEvent tutorial, bool isSeen);

 private:
  struct Tutorial {
    std::shared_ptr<const TutorialConfiguration> Configuration;
    bool IsSeen = false;
    bool IsPending = false;  // its popup was requested, but has not opened yet
  };

  void OnSettings(const std::shared_ptr<api::init::ITutorialConfiguration>& settings) { _settings = settings; }
  void OnUserFlagsChanged();
  void LoadConfiguration();
  void SkipCategory(TutorialCategory category);
  bool IsCategorySeen(TutorialCategory category) const;
  void OnCategorySeen(TutorialCategory category);
  const Tutorial* Find(TutorialEvent tutorial) const;
  Tutorial* Find(TutorialEvent tutorial);

  ITutorialService& _service = Inject<ITutorialService>();
  account::IUserFlagsModel& _userFlags = Inject<account::IUserFlagsModel>();
  assets::IAssetBundlesService& _assets = Inject<assets::IAssetBundlesService>();
  std::shared_ptr<api::init::ITutorialConfiguration> _settings;
  std::map<TutorialEvent, Tutorial> _tutorials;
  std::map<TutorialEvent, Handle<RectTransform>> _spotlights;
};

}  // namespace qs::tutorials
