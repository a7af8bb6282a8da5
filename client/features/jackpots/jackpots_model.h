#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <vector>

#include "base/event.h"
#include "base/seq.h"
#include "client/features/jackpots/jackpot_win.h"
#include "client/features/jackpots/win_info_notification.h"

namespace qs::jackpots {

class IJackpotGame;
class IJackpotTemplate;
class ITickerUpdateConfiguration;

// A template as one game of the games catalogue uses it.
struct JackpotTemplateInfo {
  int Id = 0;
  std::map<std::int64_t, std::int64_t> ScalableMultipliers;  // by total bet
};

// The templates, the games' jackpots and the player's uncollected wins. Each start and soft restart replaces all
// templates, games and tiers; the old ones stay valid but get no more values.
class IJackpotsModel {
 public:
  virtual ~IJackpotsModel() = default;

  // Raised once for each batch of values in which at least one tier received a value.
  Event<> TickersUpdated;
  // Raised when UncollectedWins grows, but not when it shrinks.
  Event<> UserWinsUpdated;
  Event<> TemplatesUpdated;
  // Raised for each win that is announced to all players, which may be this player's own.
  Event<std::shared_ptr<const WinInfoNotification>> JackpotWinsReceived;

  // True after the first batch of values since the catalogue was requested.
  virtual bool JackpotsReady() const = 0;
  virtual ITickerUpdateConfiguration& UpdateConfiguration() = 0;
  // The live list, oldest first.
  virtual const JackpotWinList& UncollectedWins() const = 0;
  virtual std::vector<std::shared_ptr<IJackpotTemplate>> JackpotTemplates() const = 0;

  // Returns the stored game without reading the infos. Otherwise creates and stores a game from the version-1 templates
  // that the infos name, or returns null if they name none. Throws if they name one twice.
  virtual std::shared_ptr<IJackpotGame> GetOrCreateJackpotGame(int gameId, const Seq<JackpotTemplateInfo>& infos) = 0;
  // Returns a new game with only this template, no multipliers, and the template's id as its id.
  virtual std::shared_ptr<IJackpotGame> GetJackpotGameByTemplate(
      const std::shared_ptr<IJackpotTemplate>& jackpotTemplate) const = 0;
  // These return null for an unknown id.
  virtual std::shared_ptr<IJackpotGame> TryGetGame(int gameId) const = 0;
  virtual std::shared_ptr<IJackpotTemplate> TryGetTemplate(int templateId) const = 0;
};

}  // namespace qs::jackpots
