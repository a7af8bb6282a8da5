#pragma once

#include <memory>
#include <string>

#include "base/container.h"
#include "client/features/starscapes/commands/starscapes_sector_view_payload.h"
#include "client/features/starscapes/data/temporal_constellation.h"
#include "client/features/starscapes/open_starscapes_home_command.h"

namespace qs::rewards {
class IUncollectedRewardsModel;
}
namespace qs::seasons {
struct BattlePass;
class IBattlePassesModel;
}  // namespace qs::seasons
namespace qs::views {
class IQuellstarViewManager;
}

// These commands lead from one screen of the star map to another, so that the screens needn't know each other.
namespace qs::starscapes {

class StarscapesHomeModel;
class StarscapesSeasonalConstellationsModel;
class StarscapesV2AnalyticsModel;

// The battle pass whose level is the player's rank; null without one.
std::shared_ptr<seasons::BattlePass> FindStarscapesBattlePass(const seasons::IBattlePassesModel& battlePasses);

class OpenStarscapesHomeCommand final : public Object, public IOpenStarscapesHomeCommand {
 public:
  void Execute(std::string sourceLocation) override;

 private:
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  StarscapesHomeModel& _home = Inject<StarscapesHomeModel>();
  StarscapesV2AnalyticsModel& _analytics = Inject<StarscapesV2AnalyticsModel>();
};

// Offers the rewards of the introduction, if there are any.
class OpenStarscapesOnBoardingCommand final : public Object {
 public:
  void Execute();

 private:
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  rewards::IUncollectedRewardsModel& _rewards = Inject<rewards::IUncollectedRewardsModel>();
};

class OpenStarscapesRanksCommand final : public Object {
 public:
  void Execute();

 private:
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  seasons::IBattlePassesModel& _battlePasses = Inject<seasons::IBattlePassesModel>();
  StarscapesHomeModel& _home = Inject<StarscapesHomeModel>();
  StarscapesV2AnalyticsModel& _analytics = Inject<StarscapesV2AnalyticsModel>();
};

// Without a sector, this opens the star map's home instead.
class OpenStarscapesSectorCommand final : public Object {
 public:
  void Execute(StarscapesSectorViewPayload payload, bool logSectorViewed = false);

 private:
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  StarscapesV2AnalyticsModel& _analytics = Inject<StarscapesV2AnalyticsModel>();
  IOpenStarscapesHomeCommand& _openHome = Inject<IOpenStarscapesHomeCommand>();
};

struct PlanetShopPayload {
  std::shared_ptr<starscapes::Star> Star;
  TemporalConstellationType Type = TemporalConstellationType::Regular;
};

class ShowPlanetShopCommand final : public Object {
 public:
  void Execute(std::shared_ptr<Star> star, TemporalConstellationType type);

 private:
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

// The popup leads back to the constellation's screen if it is a seasonal or themed one.
class ShowCompleteConstellationPopupCommand final : public Object {
 public:
  void Execute(std::shared_ptr<Constellation> constellation);

 private:
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  StarscapesV2AnalyticsModel& _analytics = Inject<StarscapesV2AnalyticsModel>();
  StarscapesSeasonalConstellationsModel& _seasonal = Inject<StarscapesSeasonalConstellationsModel>();
};

// Without a constellation, or before the player has explored the home sector, this opens the star map's home instead.
class ShowTemporalConstellationCommand final : public Object {
 public:
  void Execute(std::shared_ptr<TemporalConstellation> constellation, const std::string& sourceLocation = {});

 private:
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  StarscapesHomeModel& _home = Inject<StarscapesHomeModel>();
  StarscapesV2AnalyticsModel& _analytics = Inject<StarscapesV2AnalyticsModel>();
  IOpenStarscapesHomeCommand& _openHome = Inject<IOpenStarscapesHomeCommand>();
};

class ShowStarscapesRankLevelUpPopupCommand final : public Object {
 public:
  void Execute();

 private:
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  seasons::IBattlePassesModel& _battlePasses = Inject<seasons::IBattlePassesModel>();
};

}  // namespace qs::starscapes
