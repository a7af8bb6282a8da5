/*
 * Copies jackpot wins from the backend's records into the client's own shared, read-only structs,
 * so that the rest of the client need not know the API version. Version-1 records are flat and are
 * copied field by field. Version-2 records keep part of the data in nested records, which are
 * checked before a result is built.
 */
#include "client/features/jackpots/impl/win_adapters.h"

#include "api/jackpots/records.h"
#include "client/features/jackpots/impl/required.h"

namespace qs::jackpots {

std::shared_ptr<const JackpotWin> ToJackpotWin(api::jackpots::IJackpotWinV1& win) {
  // Designated initialisers must follow the order in which the struct declares its fields, so
  // reordering JackpotWin means changing both overloads.
  return std::make_shared<JackpotWin>(JackpotWin{.Id = win.WinId,
                                                 .Type = win.Type,
                                                 .Value = win.Value,
                                                 .IsCollected = win.Collected,
                                                 .TierPosition = win.TierPosition,
                                                 .TemplateId = win.TemplateId});
}

std::shared_ptr<const JackpotWin> ToJackpotWin(api::jackpots::IJackpotWinV2& win) {
  // Type, value and position come from the nested record, but id, collected flag and template id
  // from the win itself.
  const auto& info = Required(win.WinInfo, "win_info");
  return std::make_shared<JackpotWin>(JackpotWin{.Id = win.WinId,
                                                 .Type = info.TierType,
                                                 .Value = info.TotalValue,
                                                 .IsCollected = win.Collected,
                                                 .TierPosition = info.TierPosition,
                                                 .TemplateId = win.TemplateId});
}

std::shared_ptr<const WinInfoNotification> ToWinInfo(api::jackpots::IJackpotWinInfoV1& win,
                                                     std::shared_ptr<IJackpotTier> tier) {
  // The version-1 record supplies no tier object, so the caller passes one, and its pointer is
  // moved into the result.
  return std::make_shared<WinInfoNotification>(WinInfoNotification{.Tier = std::move(tier),
                                                                   .Name = win.Name,
                                                                   .PlatformAccountId = win.PlatformAccountId,
                                                                   .ProfileName = win.ProfileName,
                                                                   .Type = win.Type,
                                                                   .GameId = win.GameId,
                                                                   .Value = win.Value,
                                                                   .TierPosition = win.TierPosition});
}

std::shared_ptr<const WinInfoNotification> ToWinInfo(api::jackpots::IJackpotWinV2& win) {
  const auto& info = Required(win.WinInfo, "win_info");
  const auto& winner = Required(win.PlayerProfile, "player_profile");
  // The default name stands in only for an absent name: no name and the default "Guest" give
  // "Guest", but a name that is present and empty stays empty.
  return std::make_shared<WinInfoNotification>(
      WinInfoNotification{.PlatformAccountId = winner.UserId,
                          .ProfileName = winner.Name.value_or(winner.DefaultName),
                          .Type = info.TierType,
                          .GameId = win.GameId,
                          .Value = info.TotalValue,
                          .TierPosition = info.TierPosition});
}

}  // namespace qs::jackpots
