#pragma once

#include <memory>

#include "base/callback.h"
#include "client/features/tutorials/tutorial_event.h"
#include "engine/math.h"
#include "engine/scene/handle.h"

namespace qs {
class RectTransform;
}

namespace qs::tutorials {

struct TutorialConfiguration;

// The payload of a tutorial's view.
struct CreateTutorialViewPayload {
  Action OpenAction = nullptr;
  Action CloseAction = nullptr;
  std::shared_ptr<const TutorialConfiguration> Configuration;  // may be null
  tutorials::TutorialEvent TutorialEvent{};
  Handle<RectTransform> SpotlightTransform;
  Rectangle TolvarRect;  // where the game is drawn; the presenter fills it in
};

// Tracks which single-popup tutorials the player has seen.
class ITutorialModel {
 public:
  virtual ~ITutorialModel() = default;

  // The tile id of the game in which the first tutorial is shown.
  virtual int GameConfigurationId() const = 0;
  virtual void ResetTutorial() = 0;
  virtual void IncrementSlotPlayCount() = 0;
  virtual bool IsTutorialSeen(TutorialEvent tutorial) const = 0;
  // Returns false if the tutorial was seen or is already pending, or if no tutorial is configured.
  virtual bool SetTutorialPending(TutorialEvent tutorial) = 0;
  // The popup is open, so it is no longer pending.
  virtual void DequeueTutorialPopup(TutorialEvent tutorial) = 0;
  // Ignored for a tutorial that may be shown again.
  virtual void SetTutorialEventIsSeen(TutorialEvent tutorial) = 0;
  // Marks all tutorials of the same category as seen.
  virtual void SkipTutorial(TutorialEvent tutorial) = 0;
  // Where the popup's spotlight points. Null removes the mark.
  virtual void SetSpotlightTransform(TutorialEvent tutorial, Handle<RectTransform> transform) = 0;
  virtual CreateTutorialViewPayload GetTutorialPopupPayload(TutorialEvent tutorial, Action openAction = nullptr,
                                                            Action closeAction = nullptr) = 0;
};

}  // namespace qs::tutorials
