/*
 * Turns the backend's template records of both API versions into templates with tiers, and passes
 * ticker updates on to those tiers. The base class is built first with the requirements and
 * thresholds, because MakeTier copies them into each tier that the derived constructors create.
 * Later, Update checks the time stamp and calls the Apply of the version: version 1 finds a tier
 * by position in one flat list, while version 2 goes through a bracket index first. A null record
 * throws during construction, but an update that names an unknown tier is skipped.
 */
#include "client/features/jackpots/impl/templates.h"

#include <algorithm>
#include <utility>

#include "api/jackpots/records.h"
#include "base/format.h"
#include "client/features/jackpots/impl/required.h"
#include "client/features/jackpots/impl/ticker_update.h"
#include "engine/log/engine_log.h"

namespace qs::jackpots {
namespace {

JackpotRequirementAdapter Adapt(api::jackpots::IJackpotRequirement& requirement) {
  return {requirement.Type, requirement.RelationalOperator, requirement.ZarnelTierId};
}

// Version 1 has separate fields for a percentage and an amount. The type decides which of them
// becomes the single Value, so Value can only be read together with Type.
NotificationThreshold Adapt(api::jackpots::INotificationThresholdV1& threshold) {
  const bool isPercentage = threshold.ThresholdType == NotificationThresholdType::Percentage;
  return {threshold.ThresholdName, threshold.ThresholdType,
          isPercentage ? threshold.ThresholdPercentage : threshold.ThresholdAmount};
}

NotificationThreshold Adapt(api::jackpots::INotificationThresholdV2& threshold) {
  return {threshold.Name, threshold.Type, threshold.Value};
}

template <class Contract>
auto AdaptAll(const std::vector<std::shared_ptr<Contract>>& contracts) {
  // The operand of decltype is not evaluated, so front() does no harm on an empty list, which
  // gives an empty result.
  std::vector<decltype(Adapt(*contracts.front()))> adapted;
  for (const auto& each : contracts) adapted.push_back(Adapt(Required(each, "requirement or threshold")));
  return adapted;
}

template <class List>
bool HasIndex(const List& list, int index) {
  return index >= 0 && index < std::ssize(list);
}

}  // namespace

JackpotTemplate::JackpotTemplate(Ticker ticker, int id, std::string type,
                                 std::vector<JackpotRequirementAdapter> requirements,
                                 std::vector<NotificationThreshold> thresholds)
    : _ticker(std::move(ticker)),
      _id(id),
      _type(std::move(type)),
      _requirements(std::move(requirements)),
      _thresholds(std::move(thresholds)) {}

bool JackpotTemplate::Update(const JackpotTickerUpdate& update, DateTime stamp) {
  // Only a strictly older stamp is refused: two updates with the same stamp are both applied, and
  // the later call wins. The stamp advances even if Apply then finds no tier.
  if (stamp < _lastUpdateTimeStamp) return false;
  _lastUpdateTimeStamp = stamp;
  return Apply(update);
}

std::shared_ptr<JackpotTier> JackpotTemplate::MakeTier(JackpotTier::Definition definition) const {
  // Both lists are overwritten, so callers leave them out of the definition.
  definition.Requirements = _requirements;
  definition.NotificationThresholds = _thresholds;
  return std::make_shared<JackpotTier>(_ticker, std::move(definition));
}

JackpotV1Template::JackpotV1Template(api::jackpots::IJackpotTemplateV1& contract, Ticker ticker)
    : JackpotTemplate(std::move(ticker), contract.Id, contract.JackpotTemplateType, AdaptAll(contract.Requirements),
                      AdaptAll(contract.NotificationThresholds)),
      MinWager(contract.MinWager),
      MaxWager(contract.MaxWager),
      Scalable(contract.Scalable) {
  // The record's dynamic type decides where the tiers come from. A record of none of these three
  // types leaves the template without tiers.
  if (const auto* progressive = dynamic_cast<api::jackpots::IJackpotTemplateProgressiveV1*>(&contract)) {
    for (const auto& each : progressive->JackpotTiers) {
      const auto& tier = Required(each, "tier");
      AddTier({.Name = tier.TierName,
               .Type = tier.TierType,
               .Position = tier.TierPosition,
               .QualifyingBet = tier.QualifyingBet,
               .StartingFund = tier.StartingFundFrom,
               .MaxJackpotAmount = tier.MaxJackpotAmount});
    }
  } else if (const auto* multiTier = dynamic_cast<api::jackpots::IJackpotTemplateMultiTierV1*>(&contract)) {
    for (const auto& each : multiTier->Multitiers) {
      const auto& tier = Required(each, "tier");
      AddTier({.Name = tier.TierName,
               .Type = tier.MultitieredType,
               .Position = tier.TierPosition,
               .QualifyingBet = tier.QualifyingBet});
    }
  } else if (const auto* single = dynamic_cast<api::jackpots::IJackpotTemplateSingleV1*>(&contract)) {
    // A single jackpot has no tier records, so the template's type serves as both name and type.
    // Position stays 0, which is where JackpotTickerUpdate::From puts a lone value.
    AddTier({.Name = Type(),
             .Type = Type(),
             .QualifyingBet = single->QualifyingBet,
             .MaxJackpotAmount = single->MaxJackpotAmount});
  }
}

void JackpotV1Template::AddTier(JackpotTier::Definition definition) {
  definition.Scalable = Scalable;
  // The first tier with a position is kept and a later one is dropped without a log entry, so
  // FindTier has at most one possible answer.
  if (!FindTier(definition.Position)) _tiers.push_back(MakeTier(std::move(definition)));
}

std::shared_ptr<JackpotTier> JackpotV1Template::FindTier(int position) const {
  const auto found = std::ranges::find(_tiers, position, &JackpotTier::Position);
  return found == _tiers.end() ? nullptr : *found;
}

bool JackpotV1Template::Apply(const JackpotTickerUpdate& update) {
  // Version 1 updates carry all their values under bracket index 0.
  const auto instances = update.Brackets.find(0);
  if (instances == update.Brackets.end()) return false;
  bool isChanged = false;
  for (const JackpotTickerUpdateInstance& each : instances->second) {
    const auto tier = FindTier(each.TierPosition);
    if (!tier) continue;
    tier->UpdateTicker(each);
    isChanged = true;
  }
  return isChanged;
}

JackpotTier* JackpotBracket::FindTier(int position) const {
  return HasIndex(Tiers, position) ? Tiers[position].get() : nullptr;
}

JackpotV2Template::JackpotV2Template(api::jackpots::IJackpotTemplateV2& contract, Ticker ticker)
    : JackpotTemplate(std::move(ticker), contract.Id, contract.JackpotTemplateType, AdaptAll(contract.WinRequirements),
                      AdaptAll(contract.NotificationThresholds)) {
  for (const auto& each : contract.Brackets) _brackets.push_back(MakeBracket(Required(each, "bracket")));
}

JackpotBracket JackpotV2Template::MakeBracket(api::jackpots::ITemplateBracketsData& contract) const {
  JackpotBracket bracket{contract.WagerFrom, contract.WagerTo};
  // There is one slot per tier record, so positions must run from 0 to the count less one. With
  // three records at positions 0, 1 and 3, the last is logged and dropped, and slot 2 stays null.
  // If a position repeats, the first record keeps the slot.
  bracket.Tiers.resize(contract.JackpotTiers.size());
  for (const auto& each : contract.JackpotTiers) {
    const auto& tier = Required(each, "tier");
    if (!HasIndex(bracket.Tiers, tier.Position) || bracket.Tiers[tier.Position]) {
      WriteToEngineLog(LogKind::Warning,
                       Format("Tier position: {0} is repeated or out of range. TemplateId: {1}", tier.Position, Id()));
      continue;
    }
    // A missing maximum becomes 0, which JackpotTier treats as no maximum.
    bracket.Tiers[tier.Position] = MakeTier({.Name = tier.TierName,
                                             .Type = tier.Type,
                                             .Position = tier.Position,
                                             .Scalable = tier.Scalable,
                                             .QualifyingBet = tier.QualifyingBet,
                                             .StartingFund = tier.StartingFund,
                                             .MaxJackpotAmount = tier.MaxJackpotAmount.value_or(0)});
  }
  return bracket;
}

bool JackpotV2Template::Apply(const JackpotTickerUpdate& update) {
  bool isChanged = false;
  for (const auto& [index, instances] : update.Brackets) {
    // An index without a bracket is logged, and the other brackets of the update are still
    // applied.
    if (HasIndex(_brackets, index)) {
      isChanged |= ApplyToBracket(_brackets[index], instances);
    } else {
      WriteToEngineLog(LogKind::Warning, Format("Bracket position: {0} is out of range: {1}. TemplateId: {2}", index,
                                                _brackets.size(), Id()));
    }
  }
  return isChanged;
}

bool JackpotV2Template::ApplyToBracket(const JackpotBracket& bracket,
                                       const std::vector<JackpotTickerUpdateInstance>& instances) const {
  bool isChanged = false;
  for (std::size_t i = 0; i < instances.size(); ++i) {
    // The index i only limits how many instances are used; the tier itself is picked by
    // TierPosition. In a bracket with two slots, a third instance is logged and dropped whatever
    // its position is.
    if (i >= bracket.Tiers.size()) {
      WriteToEngineLog(LogKind::Warning, "Ticker index out of range");
    } else if (JackpotTier* tier = bracket.FindTier(instances[i].TierPosition)) {
      tier->UpdateTicker(instances[i]);
      isChanged = true;
    } else {
      WriteToEngineLog(LogKind::Warning, Format("Tier position: {0} is out of range: {1}. TemplateId: {2}",
                                                instances[i].TierPosition, bracket.Tiers.size(), Id()));
    }
  }
  return isChanged;
}

}  // namespace qs::jackpots
