#pragma once

#include <unordered_map>

#include "base/object.h"
#include "base/ordered_map.h"
#include "client/features/jackpots/impl/ticker_update.h"
#include "client/features/jackpots/impl/ticker_updater.h"
#include "client/features/jackpots/jackpots_model.h"

namespace qs::jackpots {

class JackpotTemplate;

class JackpotsModel final : public Object, public IJackpotsModel {
 public:
  bool JackpotsReady() const override { return _isReady; }
  ITickerUpdateConfiguration& UpdateConfiguration() override { return *_ticker; }
  const JackpotWinList& UncollectedWins() const override { return _uncollectedWins; }
  std::vector<std::shared_ptr<IJackpotTemplate>> JackpotTemplates() const override;
  std::shared_ptr<IJackpotGame> GetOrCreateJackpotGame(int gameId, const Seq<JackpotTemplateInfo>& infos) override;
  std::shared_ptr<IJackpotGame> GetJackpotGameByTemplate(
      const std::shared_ptr<IJackpotTemplate>& jackpotTemplate) const override;
  std::shared_ptr<IJackpotGame> TryGetGame(int gameId) const override;
  std::shared_ptr<IJackpotTemplate> TryGetTemplate(int templateId) const override;

  // The rest is for JackpotService.

  const std::shared_ptr<JackpotTickerUpdater>& TickersUpdater() const { return _ticker; }
  // Throws, and changes nothing, if an id repeats.
  void SetTemplates(const std::vector<std::shared_ptr<JackpotTemplate>>& templates);
  // If the id is taken, these two log a warning and keep the stored object.
  void AddTemplate(std::shared_ptr<JackpotTemplate> jackpotTemplate);
  void AddJackpotGame(std::shared_ptr<IJackpotGame> game);
  void UpdateTickers(const std::vector<JackpotTickerUpdate>& updates, DateTime stamp);
  // Skips a win whose id is already held: a push event and a poll can both report it.
  void AddJackpotWins(const JackpotWinList& wins);
  bool TryConsumeJackpotWin(int winId);
  // Keeps the ticker's clock and settings.
  void Clear();

 private:
  const std::shared_ptr<JackpotTickerUpdater> _ticker = std::make_shared<JackpotTickerUpdater>();
  bool _isReady = false;
  OrderedMap<int, std::shared_ptr<JackpotTemplate>> _templates;
  JackpotWinList _uncollectedWins;
  std::unordered_map<int, std::shared_ptr<IJackpotGame>> _games;
};

}  // namespace qs::jackpots
