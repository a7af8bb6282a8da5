/*
 * Pairs each tutorial popup of the cards with a view that names its widgets and a presenter that
 * hooks them up in Initialize. The welcome and main popups are plain closable popups, while the
 * two about trophies build on the presenter for sub-states of the cards. The presenters hold their
 * models and commands as injected references, so forward declarations are enough for them here.
 */
#pragma once

#include "client/features/collectables/cards/collectables_sub_state_presenter.h"
#include "client/features/collectables/entry/ui/collectables_scrollable_tutorial_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"

namespace qs::tutorials {
class ITutorialModel;
class ITutorialV3Model;
}  // namespace qs::tutorials
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::collectables {

class CollectablesPrestigeFacade;
class IOpenCollectablesCommand;
class IWildcardsModel;

class CollectablesWelcomeTutorialPopupView final : public views::BaseClosableView {
 public:
  Ref<Button> ConfirmButton{"_confirmButton"};
};

// Introduces the cards and leads to them. Once it was open, it counts as seen.
class CollectablesWelcomeTutorialPopupPresenter final
    : public views::BaseClosablePresenter<CollectablesWelcomeTutorialPopupView> {
 public:
  void Initialize() override;

 private:
  // Closes the popup first, then opens the cards by way of the loading screen.
  void OnConfirmButtonClicked();

  tutorials::ITutorialV3Model& _tutorialsV3 = Inject<tutorials::ITutorialV3Model>();
  tutorials::ITutorialModel& _tutorials = Inject<tutorials::ITutorialModel>();
  IOpenCollectablesCommand& _openCollectables = Inject<IOpenCollectablesCommand>();
};

class CollectablesMainTutorialPopupView final : public views::BaseClosableView {
 public:
  // The pages are a component of their own, which can hide the prestige card and drop the page
  // about wildcards.
  Ref<CollectablesScrollableTutorialView> Pages{"_scrollableTutorialView"};
};

// Explains albums and sets.
class CollectablesMainTutorialPopupPresenter final
    : public views::BaseClosablePresenter<CollectablesMainTutorialPopupView> {
 public:
  // Has to run once per view, because a page that it drops does not come back.
  void Initialize() override;

 private:
  // Asked only in Initialize, like the wildcards: a feature switched on later does not change a
  // popup that is already open.
  CollectablesPrestigeFacade& _prestige = Inject<CollectablesPrestigeFacade>();
  IWildcardsModel& _wildcards = Inject<IWildcardsModel>();
};

// Adds no widgets, because its presenter only needs the close event of the base.
class CollectablesTrophiesTutorialPopupView final : public views::BaseClosableView {};

// Explains trophies, in the trophies room.
class CollectablesTrophiesTutorialPopupPresenter final
    : public CollectablesSubStatePresenter<CollectablesTrophiesTutorialPopupView> {
 public:
  void Initialize() override;
};

class CollectablesTrophiesIntroPopupView final : public views::BaseClosableView {
 public:
  Ref<Button> TrophyButton{"_trophyButton"};
};

// Tells the player that there are trophies, and leads to their room.
class CollectablesTrophiesIntroPopupPresenter final
    : public CollectablesSubStatePresenter<CollectablesTrophiesIntroPopupView> {
 public:
  void Initialize() override;

 private:
  // Opens the trophies and closes the popup, whereas the close button only closes it.
  void OnTrophyButtonClicked();

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::collectables
