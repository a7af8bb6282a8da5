#pragma once

#include <string>

#include "base/container.h"
#include "client/features/charms/models/charms_shard_type.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::charms {

class CharmsAnalyticsModel;
class CharmsFragmentsModel;
class CharmsModel;
struct CharmsUpgradeResult;

// One command opens each charms screen. A source location tells where the player came from: "lobby", "Crm",
// "slot/" and the game's id, "charms_hub", "FragmentReveal".

class ShowFragmentsRevealViewCommand final : public Object {
 public:
  // Shows a summon that is done.
  void Execute(CharmsUpgradeResult result, CharmsShardType shardType, std::string sourceLocation);
  // The screen performs the summon, which spends shards.
  void ShowTrade(int tradeActionId, CharmsShardType shardType, std::string sourceLocation);
  // The screen applies the fragments that wait. Does nothing while charms are switched off.
  void ShowSummary(std::string sourceLocation);

 private:
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  CharmsModel& _charms = Inject<CharmsModel>();
};

class ShowCharmsHubCommand final : public Object {
 public:
  // If the player has fragments that are not applied to their charms yet, opens their summary instead.
  void Execute(const std::string& sourceLocation);
  // Opens the hub in any case. The summary leads on with this, because some fragments can go on waiting.
  void OpenHub(const std::string& sourceLocation);

 private:
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  CharmsFragmentsModel& _fragments = Inject<CharmsFragmentsModel>();
  ShowFragmentsRevealViewCommand& _showReveal = Inject<ShowFragmentsRevealViewCommand>();
  CharmsAnalyticsModel& _analytics = Inject<CharmsAnalyticsModel>();
  CharmsModel& _charms = Inject<CharmsModel>();
};

class ShowShardsViewCommand final : public Object {
 public:
  void Execute(std::string sourceLocation);

 private:
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

class ShowShardsSummonDropRatesCommand final : public Object {
 public:
  void Execute();

 private:
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::charms
