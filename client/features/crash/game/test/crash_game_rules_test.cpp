/*
 * Checks the calculation rules of the crash game without a running client: how a number picks a
 * multiplier from the encrypted table, how wins are rounded, which text is signed and what the
 * invented guests look like. The table cases go the whole way, from JSON through encryption to
 * decryption and lookup. Texts and amounts are compared exactly, so a change of order, rounding or
 * number format fails here.
 */
#include <gmock/gmock.h>

#include "api/crash_game/records.h"
#include "base/exception.h"
#include "client/features/crash/game/crash_game_multiplier_generator.h"
#include "client/features/crash/game/impl/crash_game_multiplier_table_provider.h"
#include "client/features/crash/game/impl/crash_game_rounds_provider.h"
#include "client/features/crash/game/impl/crash_game_service.h"
#include "engine/device/base64.h"
#include "engine/device/ciphers.h"

namespace qs::crash {
namespace {

using testing::Contains;

// AES takes 32 bytes as a 256-bit key and 16 bytes as the vector. Both are kept in Base64, the
// form in which DecryptMultiplierTable receives them.
const std::string kKey = ToBase64("0123456789abcdef0123456789abcdef");
const std::string kVector = ToBase64("0123456789abcdef");

std::string Encrypt(const std::string& json) {
  return ToBase64(EncryptAes(json, FromBase64(kKey), FromBase64(kVector)));
}

TEST(CrashGameRules, FindTheMultiplierForANumber) {
  const auto table = DecryptMultiplierTable(
      Encrypt(
          R"({"Table": [{"Key": 0.1, "Value": 1.2}, {"Key": 0.50000000000001, "Value": 2}, {"Key": 0.9, "Value": 7}]})"),
      kKey, kVector);
  // A number takes the first row whose key is not below it: 0.1 still gets 1.2, but
  // 0.10000000000001 already gets 2. Past the last key, 0.9, the last row holds, so 1 gets 7.
  const struct {
    const char* Key;
    float Multiplier;
  } cases[] = {{"0", 1.2f}, {"0.1", 1.2f}, {"0.10000000000001", 2}, {"0.50000000000001", 2}, {"0.6", 7}, {"1", 7}};
  for (const auto& each : cases) {
    EXPECT_EQ(FindClosestValue(table, Decimal::Parse(each.Key)).Value, each.Multiplier) << each.Key;
  }
}

TEST(CrashGameRules, RefuseATableWithoutRows) {
  EXPECT_THROW(DecryptMultiplierTable(Encrypt(R"({"Table": []})"), kKey, kVector), InvalidOperationException);
  EXPECT_THROW(DecryptMultiplierTable(Encrypt("{}"), kKey, kVector), InvalidOperationException);
}

TEST(CrashGameRules, RoundWinsUpToWholeCoins) {
  // As a float, 1.1 is slightly more than 1.1, yet 100 coins must win 110 and not 111. 1.01 of 50
  // is 50.5 and becomes 51. The last win does not fit into 32 bits.
  const struct {
    float Multiplier;
    std::int64_t Wager, Win;
  } cases[] = {{1.1f, 100, 110}, {1.01f, 50, 51}, {1.005f, 1, 1},
               {1.015f, 1, 2},   {2, 0, 0},       {12.5f, 8'000'000'000, 100'000'000'000}};
  for (const auto& each : cases) {
    EXPECT_EQ(CrashGameWinAmountCalculator::CalculateWinAmount(each.Multiplier, each.Wager), each.Win)
        << each.Multiplier << " of " << each.Wager;
  }
}

TEST(CrashGameRules, SignWhatTheBackendChecks) {
  // Names are in alphabetical order and run into their values without separators. The nested
  // multipliers keep a decimal, as in 100.0, while the plain list joins 2, 2.37 and 10 to 22.3710.
  const CrashGameSession session{.ApiToken = "t", .SessionId = "s", .GameId = 7};
  EXPECT_EQ(SignedTextOf(session, BetPlacedPayload{.Wager = 50, .IsFreeGame = true, .Timestamp = 9}),
            "api_tokentgame_id7game_session_idstoken9use_free_spin_itemstruewager50");
  EXPECT_EQ(SignedTextOf(session, CashOutPayload{.Multiplier = {1.5f, 12.3456789f, 100}, .WinAmount = 75, .Wager = 50}),
            "api_tokentgame_id7game_session_idsmultipliersgame12.34568max100.0user1.5token0use_free_spin_itemsfalse"
            "wager50win75");
  EXPECT_EQ(SignedTextOf(session, std::vector<float>{2, 2.37f, 10}),
            "api_tokentgame_id7game_session_idsuser_multipliers22.3710");
  // A well-known digest.
  EXPECT_EQ(GenerateSignature("The quick brown fox jumps over the lazy dog", ToBase64("key")),
            "f7bc83f430538424b13298e6aa6fb143ef4d59a14946175997479dbc2d1a3cd8");
}

TEST(CrashGameRules, InventGuestsForFiveRounds) {
  const auto rounds = GenerateRounds({100, 200});
  ASSERT_EQ(rounds.size(), 5u);
  for (const auto& round : rounds) {
    EXPECT_GE(round->Players.size(), 5u);
    EXPECT_LE(round->Players.size(), 14u);
    for (const auto& player : round->Players) {
      EXPECT_EQ(player->Name.size(), std::string("Guest_12345678").size());
      EXPECT_THAT((std::vector<std::int64_t>{100, 200}), Contains(player->Wager));
      EXPECT_GE(player->Multiplier, 1.1f);
      EXPECT_LT(player->Multiplier, 20);
    }
  }
}

}  // namespace
}  // namespace qs::crash
