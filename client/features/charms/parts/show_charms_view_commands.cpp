/*
 * Opens the charms screens through the view manager. The fragment reveal serves three purposes and
 * is told by its payload which one is meant: a finished summon, a summon still to perform, or
 * fragments that wait. The hub command chooses between the hub and that last form, so a request
 * for the hub can end on the reveal.
 */
#include "client/features/charms/parts/show_charms_view_commands.h"

#include <utility>

#include "client/features/charms/charms_analytics_model.h"
#include "client/features/charms/models/charms_fragments_model.h"
#include "client/features/charms/models/charms_model.h"
#include "client/features/charms/parts/fragment_reveal_payload.h"
#include "client/features/charms/parts/shards_view_model.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::charms {
namespace {

using views::ViewDefinitions;

// A type other than Special gets the normal reveal.
const views::CataloguedView& RevealOf(CharmsShardType type) {
  return type == CharmsShardType::Special ? ViewDefinitions::SpecialFragmentRevealView
                                          : ViewDefinitions::NormalFragmentRevealView;
}

}  // namespace

void ShowFragmentsRevealViewCommand::Execute(CharmsUpgradeResult result, CharmsShardType shardType,
                                             std::string sourceLocation) {
  _viewManager.OpenView(
      RevealOf(shardType),
      {.Payload = views::Payload(FragmentRevealPayload{std::move(result), std::move(sourceLocation)})});
}

// Only the id of the trade action goes along, since there is no result yet.
void ShowFragmentsRevealViewCommand::ShowTrade(int tradeActionId, CharmsShardType shardType,
                                               std::string sourceLocation) {
  _viewManager.OpenView(
      RevealOf(shardType),
      {.Payload = views::Payload(FragmentRevealPayload{SummonToReveal{tradeActionId}, std::move(sourceLocation)})});
}

void ShowFragmentsRevealViewCommand::ShowSummary(std::string sourceLocation) {
  if (!_charms.IsFeatureEnabled()) return;
  // No shard type is passed in here, so the summary uses the normal reveal.
  _viewManager.OpenView(
      ViewDefinitions::NormalFragmentRevealView,
      {.Payload = views::Payload(FragmentRevealPayload{WaitingFragmentsToReveal(), std::move(sourceLocation)})});
}

void ShowCharmsHubCommand::Execute(const std::string& sourceLocation) {
  // A visit that is led to the summary returns before OpenHub and is not logged as a hub view. If
  // charms are switched off while fragments wait, ShowSummary returns too and no screen opens.
  if (_fragments.ContainsUnusedFragments(_charms.Charms())) return _showReveal.ShowSummary(sourceLocation);
  OpenHub(sourceLocation);
}

void ShowCharmsHubCommand::OpenHub(const std::string& sourceLocation) {
  // Only visits from outside of charms count.
  if (sourceLocation == "lobby" || sourceLocation == "crm" || sourceLocation.starts_with("slot/")) {
    _analytics.LogCharmsHubViewed(sourceLocation);
  }
  _viewManager.OpenView(ViewDefinitions::CharmsHub, {.ClosePopups = true});
}

void ShowShardsViewCommand::Execute(std::string sourceLocation) {
  _viewManager.OpenView(ViewDefinitions::CharmsShardsView,
                        {.Payload = views::Payload(ShardsViewModel{std::move(sourceLocation)})});
}

void ShowShardsSummonDropRatesCommand::Execute() { _viewManager.OpenView(ViewDefinitions::ShardsSummonDropRatesView); }

}  // namespace qs::charms
