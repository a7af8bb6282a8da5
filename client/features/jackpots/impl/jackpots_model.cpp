/*
 * Keeps the jackpot state in memory: templates and games by id, and the wins not yet collected.
 * The templates have to be stored first, because ticker updates find them by id and a requested
 * game is built from the ones it lists. TickersUpdated and UserWinsUpdated tell listeners that a
 * tier received a value or that a new win arrived. Lookups give null for an unknown id, while a
 * repeated template id either throws or is logged, depending on the method.
 */
#include "client/features/jackpots/impl/jackpots_model.h"

#include <algorithm>

#include "base/format.h"
#include "client/features/jackpots/impl/games.h"
#include "client/features/jackpots/impl/templates.h"
#include "engine/log/engine_log.h"

namespace qs::jackpots {

std::vector<std::shared_ptr<IJackpotTemplate>> JackpotsModel::JackpotTemplates() const {
  std::vector<std::shared_ptr<IJackpotTemplate>> templates;
  for (const auto& each : _templates) templates.push_back(each.second);
  return templates;
}

// The first successful call for an id fixes the game: later calls return the stored one and ignore
// infos. Templates that are unknown or not of version 1 are skipped. If none is left, the result
// is null and nothing is stored, so a later call can try again.
std::shared_ptr<IJackpotGame> JackpotsModel::GetOrCreateJackpotGame(int gameId, const Seq<JackpotTemplateInfo>& infos) {
  if (auto stored = TryGetGame(gameId)) return stored;
  std::vector<JackpotV1Game::UsedTemplate> used;
  for (const JackpotTemplateInfo& info : infos) {
    const auto found = std::dynamic_pointer_cast<const JackpotV1Template>(TryGetTemplate(info.Id));
    if (!found) continue;
    if (std::ranges::find(used, found, &JackpotV1Game::UsedTemplate::Template) != used.end()) {
      throw ArgumentException(Format("Game {0} lists jackpot template {1} twice", gameId, info.Id));
    }
    used.push_back({found, {info.ScalableMultipliers}});
  }
  if (used.empty()) return nullptr;
  return _games[gameId] = std::make_shared<JackpotV1Game>(gameId, std::move(used));
}

std::shared_ptr<IJackpotGame> JackpotsModel::GetJackpotGameByTemplate(
    const std::shared_ptr<IJackpotTemplate>& jackpotTemplate) const {
  if (const auto v1 = std::dynamic_pointer_cast<JackpotV1Template>(jackpotTemplate)) {
    // The game borrows the template's id as its game id. It is not put into _games, where it could
    // collide with a real game of the same number.
    return std::make_shared<JackpotV1Game>(v1->Id(), std::vector{JackpotV1Game::UsedTemplate{v1}});
  }
  if (const auto v2 = std::dynamic_pointer_cast<JackpotV2Template>(jackpotTemplate)) {
    return std::make_shared<JackpotV2Game>(v2->Id(), v2);
  }
  return nullptr;
}

std::shared_ptr<IJackpotGame> JackpotsModel::TryGetGame(int gameId) const {
  const auto found = _games.find(gameId);
  return found == _games.end() ? nullptr : found->second;
}

std::shared_ptr<IJackpotTemplate> JackpotsModel::TryGetTemplate(int templateId) const {
  const auto found = _templates.find(templateId);
  return found == _templates.end() ? nullptr : found->second;
}

void JackpotsModel::SetTemplates(const std::vector<std::shared_ptr<JackpotTemplate>>& templates) {
  decltype(_templates) byId;
  for (const auto& each : templates) {
    if (!byId.try_emplace(each->Id(), each).second) {
      throw ArgumentException(Format("The catalogue lists jackpot template {0} twice", each->Id()));
    }
  }
  _templates = std::move(byId);
}

void JackpotsModel::AddTemplate(std::shared_ptr<JackpotTemplate> jackpotTemplate) {
  // Read before the move, because the warning below still needs the id.
  const int id = jackpotTemplate->Id();
  if (_templates.try_emplace(id, std::move(jackpotTemplate)).second) return;
  WriteToEngineLog(LogKind::Warning, Format("Template with id {0} already created", id));
}

void JackpotsModel::AddJackpotGame(std::shared_ptr<IJackpotGame> game) {
  const int id = game->GameId();
  if (_games.try_emplace(id, std::move(game)).second) return;
  WriteToEngineLog(LogKind::Warning, Format("Jackpot Game with id {0} already created", id));
}

void JackpotsModel::UpdateTickers(const std::vector<JackpotTickerUpdate>& updates, DateTime stamp) {
  bool isChanged = false;
  for (const JackpotTickerUpdate& each : updates) {
    const auto found = _templates.find(each.TemplateId);
    // The |= does not short-circuit, so each known template gets its update even after an earlier
    // one has changed.
    if (found != _templates.end()) isChanged |= found->second->Update(each, stamp);
  }
  if (isChanged) TickersUpdated();
  // Even a batch that matched no template makes the model ready.
  _isReady = true;
}

void JackpotsModel::AddJackpotWins(const JackpotWinList& wins) {
  const std::size_t countBefore = _uncollectedWins.size();
  for (const auto& each : wins) {
    // Searching the list as it grows also drops an id that occurs twice within wins.
    const bool isHeld = std::ranges::find(_uncollectedWins, each->Id, &JackpotWin::Id) != _uncollectedWins.end();
    if (!isHeld) _uncollectedWins.push_back(each);
  }
  if (_uncollectedWins.size() > countBefore) UserWinsUpdated();
}

// Returns whether a win was removed, so a second call with the same id returns false. Raises no
// event.
bool JackpotsModel::TryConsumeJackpotWin(int winId) {
  return std::erase_if(_uncollectedWins, [&](const auto& each) { return each->Id == winId; }) > 0;
}

void JackpotsModel::Clear() {
  _isReady = false;
  _templates.clear();
  _uncollectedWins.clear();
  _games.clear();
}

}  // namespace qs::jackpots
