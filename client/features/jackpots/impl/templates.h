#pragma once

#include <memory>

#include "api/jackpots/forward.h"
#include "base/time.h"
#include "client/features/jackpots/impl/tiers.h"
#include "client/features/jackpots/jackpot_template.h"

namespace qs::jackpots {

struct JackpotTickerUpdate;

// What the templates of both API versions have in common.
class JackpotTemplate : public IJackpotTemplate {
 public:
  using Ticker = std::shared_ptr<const JackpotTickerUpdater>;

  int Id() const override { return _id; }
  const std::string& Type() const override { return _type; }
  const std::vector<JackpotRequirementAdapter>& Requirements() const override { return _requirements; }
  const std::vector<NotificationThreshold>& NotificationThresholds() const override { return _thresholds; }

  // Returns whether any tier received a value. Ignores an update that is older than the last one, because a poll's
  // response can arrive after a newer push event.
  bool Update(const JackpotTickerUpdate& update, DateTime stamp);

 protected:
  JackpotTemplate(Ticker ticker, int id, std::string type, std::vector<JackpotRequirementAdapter> requirements,
                  std::vector<NotificationThreshold> thresholds);

  // Adds the template's requirements and thresholds to the definition.
  std::shared_ptr<JackpotTier> MakeTier(JackpotTier::Definition definition) const;

 private:
  virtual bool Apply(const JackpotTickerUpdate& update) = 0;

  const Ticker _ticker;
  const int _id;
  const std::string _type;
  const std::vector<JackpotRequirementAdapter> _requirements;
  const std::vector<NotificationThreshold> _thresholds;
  DateTime _lastUpdateTimeStamp = DateTime::kMin;
};

class JackpotV1Template final : public JackpotTemplate {
 public:
  JackpotV1Template(api::jackpots::IJackpotTemplateV1& contract, Ticker ticker);

  const std::int64_t MinWager;
  const std::int64_t MaxWager;
  const bool Scalable;

  // In the catalogue's order. Each position occurs once.
  const std::vector<std::shared_ptr<JackpotTier>>& Tiers() const { return _tiers; }
  // Returns null if no tier has this position.
  std::shared_ptr<JackpotTier> FindTier(int position) const;

 private:
  void AddTier(JackpotTier::Definition definition);
  bool Apply(const JackpotTickerUpdate& update) override;

  std::vector<std::shared_ptr<JackpotTier>> _tiers;
};

// The tiers for a range of total bets. Both bounds are inclusive.
struct JackpotBracket {
  std::int64_t WagerFrom = 0;
  std::int64_t WagerTo = 0;
  // Indexed by position. An entry is null if the catalogue's positions have a gap.
  std::vector<std::shared_ptr<JackpotTier>> Tiers;

  // Returns null if no tier has this position.
  JackpotTier* FindTier(int position) const;
};

class JackpotV2Template final : public JackpotTemplate {
 public:
  JackpotV2Template(api::jackpots::IJackpotTemplateV2& contract, Ticker ticker);

  // In the catalogue's order. Updates name a bracket by its index in this list.
  const std::vector<JackpotBracket>& Brackets() const { return _brackets; }

 private:
  JackpotBracket MakeBracket(api::jackpots::ITemplateBracketsData& contract) const;
  bool Apply(const JackpotTickerUpdate& update) override;
  bool ApplyToBracket(const JackpotBracket& bracket, const std::vector<JackpotTickerUpdateInstance>& instances) const;

  std::vector<JackpotBracket> _brackets;
};

}  // namespace qs::jackpots
