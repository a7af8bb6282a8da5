/*
 * Binds the views of the charms reveal to their presenters through an installer, which a
 * composition step receives as a function during static initialization.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/charms/reveal/ui/charms_shards_top_bar.h"
#include "client/features/charms/reveal/ui/fragment_reveal_presenter.h"
#include "client/features/charms/reveal/ui/shards_presenter.h"

namespace qs::charms {
namespace {

class CharmsRevealInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<ShardsView, ShardsPresenter>();
    binder.Bind<CharmsShardsTopBarView, CharmsShardsTopBarPresenter>();
    binder.Bind<FragmentRevealView, FragmentRevealPresenter>();
  }
};

// Nothing in this namespace reads the constant; constructing it is its whole use.
const CompositionStep kRevealStep("CharmsRevealInstaller", Install<CharmsRevealInstaller>);

}  // namespace
}  // namespace qs::charms
