/*
 * Declares a view with a button, an info tooltip and a count badge, and the presenter between that
 * view and the collectables. The view knows nothing of albums: it reports a tap through an event
 * and receives a plain number. The presenter holds the album that it found in Initialize and
 * recounts when that album reports a change.
 */
#pragma once

#include "client/gui/views/base_presenter.h"
#include "client/gui/views/sub_view.h"
#include "client/gui/widgets/simple_tooltip.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::collectables {
// Declaring the class is enough for the shared pointer below; code that looks into the album needs
// its full header.
class Album;
class ICollectablesModel;
class IOpenCollectablesCommand;
}  // namespace qs::collectables
namespace qs::views {
class IOpenViewBasedOnOrientationCommand;
class IQuellstarViewManager;
}  // namespace qs::views

namespace qs::persistence_missions {

// Leads from a game to the cards while their frenzy runs.
class PersistenceLabOverdriveView final : public views::SubView {
 public:
  Event<> OpenCollectables;  // at most once

  Ref<Button> LabButton{"_labButton"};
  Ref<Text> UncollectedCardsCount{"_uncollectedCardsCount"};
  Ref<GameObject> UncollectedCardsBadge{"_uncollectedCardsBadge"};
  Ref<Button> InfoButton{"_infoButton"};
  Ref<widgets::SimpleTooltip> LabOverdriveTooltip{"_labOverdriveTooltip"};

  void Initialize() override;
  void SetUncollectedCardsCount(int count);
};

class PersistenceLabOverdrivePresenter final : public views::BasePresenter<PersistenceLabOverdriveView> {
 public:
  void Initialize() override;

 private:
  // Serves both as the first fill and as the album's handler, so it counts afresh instead of
  // adding to an earlier value.
  void UpdateCardsCount();
  void OpenCollectables();

  collectables::IOpenCollectablesCommand& _openCollectables = Inject<collectables::IOpenCollectablesCommand>();
  collectables::ICollectablesModel& _collectables = Inject<collectables::ICollectablesModel>();
  views::IOpenViewBasedOnOrientationCommand& _openInLandscape = Inject<views::IOpenViewBasedOnOrientationCommand>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  std::shared_ptr<collectables::Album> _album;  // null without a season
};

}  // namespace qs::persistence_missions
