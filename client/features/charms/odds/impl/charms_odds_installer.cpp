/*
 * Binds the view with the drop rates of shard summons to its presenter, through an installer that
 * a constant at namespace scope registers as a composition step.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/charms/odds/ui/shards_summon_drop_rates_presenter.h"

namespace qs::charms {
namespace {

class CharmsOddsInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<ShardsSummonDropRatesView, ShardsSummonDropRatesPresenter>();
  }
};

const CompositionStep kOddsStep("CharmsOddsInstaller", Install<CharmsOddsInstaller>);

}  // namespace
}  // namespace qs::charms
