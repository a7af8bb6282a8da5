/*
 * Feeds clicked CRM targets, written as JSON, to the reaction provider and checks which command it
 * calls, with which product, and when its task ends. One log object takes the place of the
 * commands and the store model, so what the provider triggers ends up as words in a single string.
 * The fixture's constructor puts that log into the container; Start must then run before React,
 * because only Start resolves the provider.
 */
#include "client/features/inbox/crm_reaction_provider.h"
#include "api/crm/records.h"
#include "api/payments/records.h"
#include "api/runtime/reader.h"
#include "client/features/account/login_to_social_accounts_command.h"
#include "client/features/crm/crm_store_product.h"
#include "client/features/crm/game_ui_crm_command.h"
#include "client/features/inbox/test/inbox_client.h"
#include "client/features/marketing/show_ads_with_rewards_command.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/shop/webstore/app_charge_web_checkout_command.h"
#include "client/features/store/process_payment_command.h"
#include "client/features/store/testing/idle_store_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::inbox {
namespace {

using namespace std::string_literals;

// Notes where each reaction leads.
struct ReactionLog final : Object,
                           crm::IGameUiCrmCommand,
                           shop::IAppChargeWebCheckoutCommand,
                           store::IProcessPaymentCommand,
                           marketing::IShowAdsWithRewardsCommand,
                           account::ILoginToSocialAccountsCommand,
                           rewards::IShowRewardPackRevealCommand,
                           store::IdleStoreModel {
  using Interfaces = TypeList<crm::IGameUiCrmCommand, shop::IAppChargeWebCheckoutCommand, store::IProcessPaymentCommand,
                              marketing::IShowAdsWithRewardsCommand, account::ILoginToSocialAccountsCommand,
                              rewards::IShowRewardPackRevealCommand, store::IStoreModel>;

  void Execute(std::shared_ptr<api::crm::ICrmTarget>, std::string offerId, std::string location) override {
    Text += "go " + offerId + location;
  }
  void Execute(const crm::CrmStoreProduct& product) override { Text += "web " + Describe(product); }
  void Execute(std::shared_ptr<store::IStoreTransactionProcessor>, bool clearsHistory, bool) override {
    Text += clearsHistory ? "" : " and returns";
  }
  // Nothing in the log settles the promise returned here or by the sign-in below, yet the table
  // expects both reactions to finish. The provider must therefore not wait for the ad or the
  // sign-in.
  std::shared_ptr<IPromise<marketing::WatchAdResponse>> Execute(const std::string& placement) override {
    Text += "ad " + placement;
    return Make<Promise<marketing::WatchAdResponse>>();
  }
  std::shared_ptr<IPromise<std::shared_ptr<const account::SignInResponse>>> Execute(
      account::AccountType type) override {
    Text += type == account::AccountType::Facebook ? "facebook" : "?";
    return Make<Promise<std::shared_ptr<const account::SignInResponse>>>();
  }
  // Keeps the completion callback instead of calling it, so a test decides when the reveal is
  // over. The callback is stored even if CanReveal is false.
  bool Execute(std::shared_ptr<const rewards::RewardPacksPayload>, rewards::RewardPackRevealOptions options) override {
    Reveal = std::move(options.OnRewardPackRevealCompleted);
    return CanReveal;
  }
  Processor GetPurchaseProcessor(std::shared_ptr<const crm::CrmStoreProduct> product, bool) override {
    Text += "buy " + Describe(*product);
    return nullptr;
  }
  bool IsResumptionRequired() const override { return IsPurchaseUnfinished; }

  // The offer stays blank if the product carries none: the ready-made product of the table gives
  // "chosen for " with a trailing blank, a catalog product "first with upsale for offer".
  static std::string Describe(const crm::CrmStoreProduct& product) {
    return product.Product->Id + (product.UpsaleCatalog ? " with upsale for " : " for ") + product.OfferId;
  }

  std::string Text;
  Action Reveal;
  bool CanReveal = true;
  bool IsPurchaseUnfinished = false;
};

class ReactionTest : public InboxClient {
 protected:
  ReactionTest() { _stage.Container().Instance(_log).AsAllInterfaces().Override(); }

  void Start() {
    _stage.StartToLobby();
    _provider = _stage.Container().Resolve<ICrmReactionProvider>();
    _provider->RedirectPerformed += [this] { _log->Text += ", redirected"; };
  }
  Task<> React(const std::string& target, CrmReactionPayload payload = {}) {
    payload.CrmOfferId = "offer";
    const auto reaction = _provider->ReactToClickResponse(api::Read<api::crm::CrmTarget>(target), payload);
    reaction.Ignore();
    return reaction;
  }
  bool IsWaiting() {
    return _stage.Get<views::IQuellstarViewManager>().IsViewOpen(*views::ViewDefinitions::WaitForCrm);
  }

  const std::shared_ptr<ReactionLog> _log = Make<ReactionLog>();
  std::shared_ptr<ICrmReactionProvider> _provider;
};

TEST_F(ReactionTest, DependsOnTheTarget) {
  Start();
  // Members without the outer braces, so that they can be spliced into a target. The upsale comes
  // first: a provider that simply took the first catalog would buy "more".
  const std::string catalogs = R"("catalogs": [{"type": "upsale", "products": [{"id": "more"}]},
      {"type": "sale", "products": [{"id": "first", "product_id": "a"}, {"id": "second", "product_id": "b"}]}])";
  // Shares product_id "b" with the second product of the sale. The rows expect "chosen" and not
  // "second", so the object from the payload is bought as it is. Where the catalog lacks it, as in
  // the row with "other", the target's own product is bought.
  const auto chosen = std::make_shared<crm::CrmStoreProduct>(
      crm::CrmStoreProduct{.Product = api::Read<api::payments::Product>(R"({"id": "chosen", "product_id": "b"})")});
  const struct {
    std::string Target;
    std::string Reaction;
  } table[] = {
      {R"({"type": "game", "game_id": 5})", "go offer, redirected"},
      {R"({"type": "game_ui", "ui_element": "missions"})", "go offer, redirected"},
      {R"({"type": "url"})", "go offer, redirected"},
      {R"({"type": "coin_shop"})", "go offer, redirected"},
      {R"({"type": "display_ad"})", "ad place"},
      {R"({"type": "facebook_connect"})", "facebook"},
      {R"({"type": "product", )" + catalogs + "}", "buy chosen for "},
      {R"({"type": "product", "catalogs": [{"products": [{"id": "other"}]}]})", "buy other for offer"},
      {R"({"type": "product", "additional_information": [{"name": "checkout", "value": "appcharge"}], )" + catalogs +
           "}",
       "web chosen for "},
      {R"({"type": "product_catalog", )" + catalogs + "}", "buy chosen for "},
      {R"({"type": "currency", "value": {"type": "Diamonds"}})", ""},
      {R"({"type": "rate_us"})", ""},
      {R"({"type": "coins"})", ""},
      {R"({"type": "currency", "value": {"type": "diamonds"}})", ""},
  };
  for (const auto& each : table) {
    SCOPED_TRACE(each.Target);
    // The log outlives the row, so it is emptied first. An empty expected text means that the
    // reaction succeeds without any of the logged commands.
    _log->Text.clear();
    const auto reaction = React(each.Target, {.StoreProduct = chosen, .PlacementName = "place"});
    _stage.WaitUntil([&] { return reaction.IsDone(); });
    EXPECT_FALSE(reaction.IsFailed());
    EXPECT_EQ(_log->Text, each.Reaction);
  }
  _log->Text.clear();
  // Without a product in the payload, the first one of the sale is taken and the upsale goes with
  // it. Both purchases land in one text with nothing between them.
  React(R"({"type": "product", )" + catalogs + "}").Result();
  React(R"({"type": "product_catalog", )" + catalogs + "}").Result();
  EXPECT_EQ(_log->Text, "buy first with upsale for offerbuy first with upsale for offer") << "nothing was chosen";
  // An upsale alone, or a sale without products, leaves nothing to buy. The failure must show at
  // once, as no time passes before the check.
  for (const char* each : {R"({"type": "upsale"})", R"({"type": "sale", "products": []})"}) {
    EXPECT_TRUE(React(R"({"type": "product", "catalogs": [)"s + each + "]}").IsFailed()) << each;
  }
}

TEST_F(ReactionTest, BuysNothingBeforeAnUnfinishedPurchaseIsResumed) {
  Start();
  _log->IsPurchaseUnfinished = true;
  // Set beforehand so that the last check proves a change: the flag has to be reset, and no
  // purchase processor may be asked for, which would log "buy".
  _log->SetResumptionAttempted(true);
  React(R"({"type": "product", "catalogs": [{"type": "sale", "products": [{"id": "first"}]}]})").Result();
  EXPECT_EQ(_log->Text, "");
  EXPECT_FALSE(_log->ResumptionAttempted());
}

TEST_F(ReactionTest, EndsWhenTheOrbsAreOpened) {
  Start();
  const std::string target = R"({"type": "reward_pack"})";
  const auto nothing = React(target);
  // The fixture has scripted no rewards so far. The waiting view may appear, but the reaction has
  // to end without failure and leave the view closed.
  _stage.WaitUntil([&] { return IsWaiting() || nothing.IsDone(); });
  _stage.WaitUntil([&] { return nothing.IsDone() && !IsWaiting(); });
  EXPECT_FALSE(nothing.IsFailed());

  _stage.Backend().Answer("POST /api/rewards/uncollected",
                          {.Body = R"({"uncollected_rewards": [{"uncollected_reward_id": 1,
      "source": "crm", "item": {"type": "reward_pack", "value": {"reward_pack_id": 3, "rewards": []}}}]})"});
  _stage.Backend().Answer("POST /api/rewards/collect", {.Body = "{}"});
  const auto opened = React(target);
  // An early end stops the wait too, so that the assertion below reports it and Reveal is not
  // called while empty.
  _stage.WaitUntil([&] { return _log->Reveal || opened.IsDone(); });
  ASSERT_FALSE(opened.IsDone());
  // The reaction must end within this call; no step follows before the check.
  _log->Reveal();
  EXPECT_TRUE(opened.IsDone());

  // The refused reveal's callback is not called here, so the reaction has to end without it.
  _log->CanReveal = false;
  const auto refused = React(target);
  _stage.WaitUntil([&] { return refused.IsDone(); });
  EXPECT_FALSE(refused.IsFailed());
}

}  // namespace
}  // namespace qs::inbox
