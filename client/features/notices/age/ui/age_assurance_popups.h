#pragma once

#include "client/features/notices/ui/base_player_notice_presenter.h"
#include "client/features/notices/ui/default_player_notices_view.h"

namespace qs::localisation {
class ILocalizationManager;
}

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::notices {

class AgeAssuranceAnalytics;
class VerifyAgeCommand;

// Has the player's age checked, and answers the notice with the verdict.
class AgeAssurancePresenter final : public views::Presenter<AgeAssurancePlayerNoticesView, BasePlayerNoticePresenter> {
 public:
  void Initialize() override;

 private:
  Task<> Validate();
  // Takes this popup's place.
  void ShowRestrictedAccess();

  VerifyAgeCommand& _verifyAge = Inject<VerifyAgeCommand>();
  AgeAssuranceAnalytics& _analytics = Inject<AgeAssuranceAnalytics>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

// Tells a minor that there is no way in.
class AgeAssuranceFailedPresenter final : public views::Presenter<AgeAssuranceFailedView, BasePlayerNoticePresenter> {
 public:
  void Initialize() override;

 private:
  localisation::ILocalizationManager& _localisation = Inject<localisation::ILocalizationManager>();
};

}  // namespace qs::notices
