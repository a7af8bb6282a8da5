/*
 * Builds an unseen-payments answer from a JSON sample in the streaming assets, in the same type
 * that the backend's answer has.
 */
#include "client/features/payments/receipts/impl/mock_payment_receipt_service.h"

#include "api/payments/records.h"
#include "api/runtime/reader.h"
#include "client/core/utils/json_helper.h"
#include "engine/files/folders.h"
#include "engine/files/path.h"
#include "engine/platform.h"

namespace qs::payments {

std::string MockPaymentReceiptService::PathOf(const std::string& fileName) {
  // The name is appended as it stands: "unseen_payments-01.json" becomes
  // "Debug/Payments/unseen_payments-01.json" below StreamingAssets, so it needs its extension.
  return JoinPath(Platform::Get<Folders>().StreamingAssets, "Debug/Payments/" + fileName);
}

std::shared_ptr<api::payments::IUnseenPaymentsResponse> MockPaymentReceiptService::GetUnseenPayments() {
  return api::Read<api::payments::UnseenPaymentsResponse>(utils::JSonHelper::LoadJson(PathOf(SourceFileName)));
}

}  // namespace qs::payments
