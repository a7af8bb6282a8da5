#pragma once

#include <utility>

#include "client/features/jackpots/impl/multipliers.h"
#include "client/features/jackpots/jackpot_game.h"

namespace qs::jackpots {

class JackpotV1Template;
class JackpotV2Template;
struct JackpotBracket;

// A game with one or more templates. For each tier position, the bet selects a template by its minimum wager.
class JackpotV1Game final : public IJackpotGame {
 public:
  struct UsedTemplate {
    std::shared_ptr<const JackpotV1Template> Template;
    JackpotV1Multiplier Multiplier;
  };

  JackpotV1Game(int gameId, std::vector<UsedTemplate> templates) : _gameId(gameId), _templates(std::move(templates)) {}

  int ApiVersion() const override { return 1; }
  bool HasTiers() const override { return !_templates.empty(); }
  int GameId() const override { return _gameId; }
  std::vector<std::string> Types() const override;
  std::vector<int> TemplateIds() const override;
  JackpotTierList GetTiers(std::optional<std::int64_t> totalBet) const override;
  JackpotTierList GetQualifiedTiers(std::int64_t totalBet) const override;

 private:
  const int _gameId;
  const std::vector<UsedTemplate> _templates;
};

// A game with one template. The bet selects one of its brackets.
class JackpotV2Game final : public IJackpotGame {
 public:
  JackpotV2Game(int gameId, std::shared_ptr<const JackpotV2Template> jackpotTemplate,
                JackpotV2Multiplier multiplier = {})
      : _gameId(gameId), _template(std::move(jackpotTemplate)), _multiplier(std::move(multiplier)) {}

  int ApiVersion() const override { return 2; }
  bool HasTiers() const override;
  int GameId() const override { return _gameId; }
  std::vector<std::string> Types() const override;
  std::vector<int> TemplateIds() const override;
  JackpotTierList GetTiers(std::optional<std::int64_t> totalBet) const override;
  JackpotTierList GetQualifiedTiers(std::int64_t totalBet) const override;

 private:
  // Falls back to the last bracket. The template must have one.
  const JackpotBracket& BracketFor(std::optional<std::int64_t> totalBet) const;

  const int _gameId;
  const std::shared_ptr<const JackpotV2Template> _template;
  const JackpotV2Multiplier _multiplier;
};

}  // namespace qs::jackpots
