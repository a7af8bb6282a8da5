/*
 * Registers the product provider and the store model, starts the model during loading, and names
 * the background reload of all catalogs as the catch-up step.
 */
#include "client/core/wiring/catch_up_step.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/store/impl/store_model.h"
#include "client/features/store/impl/store_product_provider.h"

namespace qs::store {
namespace {

// The provider comes before StoreModel, which injects it while being constructed.
const CompositionStep kSteps[] = {
    {"StoreProductProvider", BindModel<IStoreProductProvider, StoreProductProvider>},
    {"StoreModel", BindModel<IStoreModel, StoreModel>},
};

const preloader::LoadingStep kLoadingSteps[] = {
    {"StoreModel", preloader::With<IStoreModel>(&IStoreModel::StartupAsync)},
};

const app::CatchUpStep kCatchUp{"/payments/catalogs",
                                preloader::With<IStoreModel>(&IStoreModel::ReloadAllCatalogsInBackground)};

}  // namespace
}  // namespace qs::store
