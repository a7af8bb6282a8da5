/*
 * Registers four console commands that open the map's screens without the usual path to them. The
 * home and the seasonal popup run their commands at once, while the shop and the completed popup
 * first load data in a spawned task. The shop goes through the home and sector models, which keep
 * what they load as the current sector and constellation. The completed popup asks the API itself
 * and builds a constellation for that one call.
 */
#include "api/shared/records.h"
#include "api/starscapes/client.h"
#include "api/starscapes/records.h"
#include "client/core/debug/debug_command.h"
#include "client/features/starscapes/commands/starscapes_commands.h"
#include "client/features/starscapes/data/records.h"
#include "client/features/starscapes/models/starscapes_home_model.h"
#include "client/features/starscapes/models/starscapes_sector_model.h"

namespace qs::starscapes {
namespace {

// Opens the map's screens with data that the test accounts have. Without it, nothing opens.
class StarscapesHomeDebugCommand final : public debug::DebugCommand {
 public:
  void Describe(debug::CommandList& commands) override {
    const debug::CommandNotes notes{.Group = debug::groups::kStarscapes};
    commands.Add("OpenStarscapesHome", this, &StarscapesHomeDebugCommand::OpenStarscapesHome, notes);
    commands.Add("OpenPlanetShop", this, &StarscapesHomeDebugCommand::OpenPlanetShop, notes);
    commands.Add("OpenConstellationCompletedPopup", this, &StarscapesHomeDebugCommand::OpenConstellationCompletedPopup,
                 notes);
    commands.Add("OpenSeasonalConstellationPopup", this, &StarscapesHomeDebugCommand::OpenSeasonalConstellationPopup,
                 notes);
  }

 private:
  static constexpr int kSectorId = 7;
  static constexpr std::size_t kStarIndex = 3;
  static constexpr int kCompletedConstellationId = 1000;

  void OpenStarscapesHome() { _openHome.Execute(); }
  void OpenPlanetShop() { Spawn(LoadPlanetShop()); }
  void OpenConstellationCompletedPopup() { Spawn(LoadCompletedConstellation()); }
  // Without a constellation, the command leads to the home.
  void OpenSeasonalConstellationPopup() { _showTemporalConstellation.Execute(nullptr); }

  // The steps build on each other: the sector is looked up in the loaded home, and the
  // constellation in the loaded sector. Where a step finds nothing, the task ends and no shop
  // opens.
  Task<> LoadPlanetShop() {
    co_await _home.LoadHome(/*includeSeasonalConstellation=*/false);
    if (!FindById(_home.Sectors(), kSectorId)) co_return;
    co_await _sectors.LoadSector(kSectorId);
    const auto& constellations = _sectors.CurrentSector()->Constellations();
    // An empty list has to stop here, since back() below needs at least one element.
    if (constellations.empty()) co_return;
    co_await _sectors.LoadConstellation(constellations.back()->Id());
    const auto& stars = _sectors.CurrentConstellation()->Stars();
    // Index 3 is the fourth star, so a constellation with three stars or fewer opens nothing.
    if (stars.size() > kStarIndex) _showPlanetShop.Execute(stars[kStarIndex], TemporalConstellationType::Regular);
  }

  Task<> LoadCompletedConstellation() {
    const auto response = co_await _api.StarscapesV2ConstellationsGet({kCompletedConstellationId});
    if (response->Constellations.empty()) co_return;
    const auto& source = *response->Constellations.front();
    // This constellation is made here with the current sector and isn't taken from the models, so
    // Update has to fill it from the response before the popup gets it.
    const auto constellation = Make<Constellation>(source.AdminId, _sectors.CurrentSector());
    constellation->Update(source);
    _showCompleteConstellation.Execute(constellation);
  }

  IOpenStarscapesHomeCommand& _openHome = Inject<IOpenStarscapesHomeCommand>();
  ShowCompleteConstellationPopupCommand& _showCompleteConstellation = Inject<ShowCompleteConstellationPopupCommand>();
  ShowPlanetShopCommand& _showPlanetShop = Inject<ShowPlanetShopCommand>();
  ShowTemporalConstellationCommand& _showTemporalConstellation = Inject<ShowTemporalConstellationCommand>();
  StarscapesHomeModel& _home = Inject<StarscapesHomeModel>();
  StarscapesSectorModel& _sectors = Inject<StarscapesSectorModel>();
  api::starscapes::IStarscapesApi& _api = Inject<api::starscapes::IStarscapesApi>();
};

const debug::DebugCommandClass<StarscapesHomeDebugCommand> kStarscapesHomeCommands;

}  // namespace
}  // namespace qs::starscapes
