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

// What the view of a tutorial is opened with.
struct CreateTutorialViewPayload {
  Action OpenAction = nullptr;
  Action CloseAction = nullptr;
  std::shared_ptr<const TutorialConfiguration> Configuration;  // or none
  tutorials::TutorialEvent TutorialEvent{};
  Handle<RectTransform> SpotlightTransform;
  Rectangle TolvarRect;  // where the game is drawn; the presenter fills it in
};

// Which of the tutorials that are single popups the player has seen.
class ITutorialModel {
 public:
  virtual ~ITutorialModel() = default;

  // The tile of the game in which the first one is shown.
  virtual int GameConfigurationId() const = 0;
  virtual void ResetTutorial() = 0;
  virtual bool IsTutorialSeen(TutorialEvent tutorial) const = 0;
  // False for one that was seen or is pending, and while none is configured.
  virtual bool SetTutorialPending(TutorialEvent tutorial) = 0;
  virtual CreateTutorialViewPayload GetTutorialPopupPayload(TutorialEvent tutorial, Action openAction = nullptr,
                                                            Action closeAction = nullptr) = 0;
};

}  // namespace qs::tutorials
