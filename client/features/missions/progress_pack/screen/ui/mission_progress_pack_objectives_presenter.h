/*
 * Declares the presenter behind the objectives list, which stands between the pack model and the
 * subview. Model updates flow down as view models, and clicks flow back up, either as a claim or,
 * for a locked pack, as an analytics event. The list and the claim run independently and share
 * just one piece of state, the popup flag.
 */
#pragma once

#include "client/features/missions/progress_pack/mission_progress_pack_model.h"
#include "client/features/missions/progress_pack/screen/ui/mission_progress_pack_objectives_subview.h"
#include "client/gui/views/base_presenter.h"

namespace qs::errors {
class IErrorReporter;
}
namespace qs::views {
class IInteractionManager;
class IQuellstarViewManager;
}  // namespace qs::views

namespace qs::missions {

class IMissionProgressPackAnalyticsModel;

// Lists the pack's objectives, and trades the token of a completed one for its rewards.
class MissionProgressPackObjectivesPresenter final : public views::BasePresenter<MissionProgressPackObjectivesSubview> {
 public:
  // Marks an objective without a token; it must not be passed on for a trade.
  static constexpr std::int64_t InvalidAllocatedItemId = -1;
  static constexpr const char* NoAllocatedItemFoundErrorMessage =
      "Progress pack objective allocated item not found for objective instance: {0}, template: {1}. This should not "
      "happen.";
  static constexpr const char* NoRewardFoundErrorMessage =
      "Progress pack rewards not found for allocated item id: {0}. This should not happen.";

  void Initialize() override;

 private:
  using ViewModel = MissionProgressPackObjectivesSubview::ViewModel;

  void OnObjectiveRewardClaimed(const ViewModel& objective);
  void OnLockedObjectiveClicked(std::int64_t templateId);
  // Only sets the flag; the scrolling is made up for in OnUpperPopupClosed.
  void OnUpperPopupOpened() { _isUpperPopupOpen = true; }
  void OnUpperPopupClosed();

  void UpdateProgressPackObjectives();
  // Starts with the loading panel already shown by the subview, and hides it whatever the outcome.
  Task<> TradeAllocatedItemInObjective(ViewModel objective);
  void CloseProgressPackView();
  void ReportMisconfiguration(const std::string& message);

  IMissionProgressPackModel& _pack = Inject<IMissionProgressPackModel>();
  IMissionProgressPackAnalyticsModel& _analytics = Inject<IMissionProgressPackAnalyticsModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  views::IInteractionManager& _interactions = Inject<views::IInteractionManager>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  // True from the start of a claim, or from the opening of a popup by the payment tile, until
  // OnUpperPopupClosed runs.
  bool _isUpperPopupOpen = false;
};

}  // namespace qs::missions
