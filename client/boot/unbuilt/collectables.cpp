#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/collectables/collectables_jackpot_cards_complete_command.h"

namespace qs::app {
namespace {

class NoCollectablesExtras final : public Object, public collectables::ICollectablesJackpotCardsCompleteCommand {
 public:
  // Returns at once, so the caller carries on as if there were nothing to show. The set is ignored
  // and nothing is granted.
  void Execute(std::shared_ptr<collectables::Set>) override {}
};

void BindCollectablesStandIns(Container& container) {
  container.Bind<NoCollectablesExtras>().As<collectables::ICollectablesJackpotCardsCompleteCommand>();
}

const Unbuilt kCollectables({
    .Bindings = {"CollectablesSetsInstaller", "CollectablesTrophiesInstaller"},
    .Views = {"CollectablesSetCompletePopupView", "CollectablesJackpotCardsCompleteView",
              "CollectablesJackpotCardsPopupView", "CollectablesTrophiesPopupView", "CollectablesTrophyShowcaseView"},
    .StandIns = BindCollectablesStandIns,
});

}  // namespace
}  // namespace qs::app
