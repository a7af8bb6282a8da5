/*
 * Receives the native store's answers as JSON texts, moves them to the main thread and turns them
 * into typed objects there. Each entry point copies its texts into a task, reads them through the
 * factory and passes the result to the matching On... member. Read does the parsing and reports
 * unreadable text as an error instead of letting it escape.
 */
#include "client/features/payments/kit/app_store_native_callbacks.h"

#include <utility>

#include "base/main_thread.h"

namespace qs::payments {

AppStoreNativeCallbacks::AppStoreNativeCallbacks(std::shared_ptr<const IAppStoreObjectFactory> factory)
    : _factory(std::move(factory)) {}

void AppStoreNativeCallbacks::InitComplete(Text jsonError) {
  MainThread::Run([self = Self(this), jsonError] { self->OnInitComplete(self->ReadError(jsonError)); });
}

void AppStoreNativeCallbacks::FetchComplete(Text jsonProducts, Text jsonError) {
  MainThread::Run([self = Self(this), jsonProducts, jsonError] {
    // The error is read first, because Read fills `error` only while it is null. The store's own
    // error therefore wins over a complaint about unreadable products.
    AppStoreErrorPtr error = self->ReadError(jsonError);
    const auto products = self->Read(&IAppStoreObjectFactory::CreateProducts, jsonProducts, error);
    self->OnFetchComplete(products, error);
  });
}

void AppStoreNativeCallbacks::PurchaseComplete(Text jsonPayment, Text jsonError) {
  MainThread::Run([self = Self(this), jsonPayment, jsonError] {
    AppStoreErrorPtr error = self->ReadError(jsonError);
    const auto transaction = self->Read(&IAppStoreObjectFactory::CreateTransaction, jsonPayment, error);
    self->OnPurchaseComplete(transaction, error);
  });
}

void AppStoreNativeCallbacks::FinishComplete(Text jsonError) {
  MainThread::Run([self = Self(this), jsonError] { self->OnFinishComplete(self->ReadError(jsonError)); });
}

void AppStoreNativeCallbacks::BatchFinishComplete(Text jsonError) {
  MainThread::Run([self = Self(this), jsonError] {
    AppStoreErrorPtr unreadable;
    self->OnBatchFinishComplete(self->Read(&IAppStoreObjectFactory::CreateBatchError, jsonError, unreadable));
  });
}

void AppStoreNativeCallbacks::ResyncComplete(Text, Text jsonError) {
  MainThread::Run([self = Self(this), jsonError] { self->OnResyncComplete(self->ReadError(jsonError)); });
}

// An error text that cannot be parsed must not look like success, so the parsing failure is
// returned in its place. Only an absent text, or one from which the factory makes no error, gives
// null.
AppStoreErrorPtr AppStoreNativeCallbacks::ReadError(const Text& json) const {
  AppStoreErrorPtr unreadable;
  const AppStoreErrorPtr error = Read(&IAppStoreObjectFactory::CreateError, json, unreadable);
  return error ? error : unreadable;
}

template <class Record>
Record AppStoreNativeCallbacks::Read(Record (IAppStoreObjectFactory::*create)(const std::string&) const,
                                     const Text& json, AppStoreErrorPtr& error) const {
  // Absent or unreadable text gives an empty Record, such as a null pointer or an empty list. Only
  // AppStoreError is caught; other exceptions pass through.
  try {
    if (json) return (*_factory.*create)(*json);
  } catch (const AppStoreError& unreadable) {
    if (!error) error = std::make_shared<AppStoreError>(unreadable);
  }
  return {};
}

}  // namespace qs::payments
