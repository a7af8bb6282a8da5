#pragma once

#include "base/container.h"
#include "base/promise.h"

namespace qs::tutorials {
class IJourneysModel;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::zarnel {

// A single popup about the sparks, which prolong a frenzy.
class FrenzySparkTutorialManager final : public Object {
 public:
  bool CanShowSparkTutorial() const;
  void ShowTutorial();

 private:
  tutorials::IJourneysModel& _journeys = Inject<tutorials::IJourneysModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  std::shared_ptr<IPromise<>> _advance;  // null until the popup was shown
};

}  // namespace qs::zarnel
