#pragma once

#include "client/features/tutorials/journey_view/tutorial_journey_sub_step_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/sub_view.h"
#include "engine/motion/animator.h"
#include "engine/ui/text.h"

namespace qs::app {
class ITopbarModel;
}
namespace qs::lobby {
class ILobbyModel;
}

// What panels of the journey view can contain.
namespace qs::tutorials {

class FtueNextGenBonusReadyTutorialManager;
class FtueNextGenModel;

// The coins with which a new player begins.
class FtueNextGenWelcomeBonusView final : public views::SubView {
 public:
  Ref<Text> RewardAmountText{"_rewardAmountText"};
};

class FtueNextGenWelcomeBonusPresenter final : public views::BasePresenter<FtueNextGenWelcomeBonusView> {
 public:
  void Initialize() override;

 private:
  FtueNextGenModel& _ftue = Inject<FtueNextGenModel>();
};

// Asks the player to choose a game. It makes room for an expanded tile.
class FtueNextGenSelectGameView final : public views::SubView {
 public:
  Ref<Animator> Motion{"_animator"};
};

class FtueNextGenSelectGamePresenter final : public views::BasePresenter<FtueNextGenSelectGameView> {
 public:
  void Initialize() override;
  void Dispose() override;

 private:
  void OnTileExpanded(bool isExpanded);

  app::ITopbarModel& _topBar = Inject<app::ITopbarModel>();
  lobby::ILobbyModel& _lobby = Inject<lobby::ILobbyModel>();
};

// Its panel's next button leads to the bonus.
class FtueNextGenBonusReadyView final : public views::SubView {
 public:
  Ref<TutorialJourneySubStepView> SubStepView{"_subStepView"};
};

class FtueNextGenBonusReadyPresenter final : public views::BasePresenter<FtueNextGenBonusReadyView> {
 public:
  void Initialize() override;

 private:
  FtueNextGenBonusReadyTutorialManager& _tutorial = Inject<FtueNextGenBonusReadyTutorialManager>();
};

}  // namespace qs::tutorials
