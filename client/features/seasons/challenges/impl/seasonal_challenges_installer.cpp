#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/seasons/challenges/impl/seasonal_challenges_model.h"
#include "client/features/seasons/challenges/ui/seasonal_challenge_notification.h"
#include "client/features/seasons/challenges/ui/seasonal_challenges_info_popup.h"
#include "client/features/seasons/challenges/ui/seasonal_challenges_presenter.h"

namespace qs::seasons {
namespace {

class SeasonalChallengesInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<SeasonalChallengesView, SeasonalChallengesPresenter>();
    binder.Bind<SeasonalChallengesInfoView, SeasonalChallengesInfoPresenter>();
    binder.Bind<SeasonalChallengeNotificationContainer, SeasonalChallengeNotificationPresenter>();
    binder.Bind<SeasonalChallengeProgressNotificationView, SeasonalChallengeProgressPresenter>();
  }
};

const CompositionStep kSteps[] = {
    {"SeasonalChallengesModel", BindModel<ISeasonalChallengesModel, SeasonalChallengesModel>},
    {"SeasonalChallengesInstaller", Install<SeasonalChallengesInstaller>},
};

}  // namespace
}  // namespace qs::seasons
