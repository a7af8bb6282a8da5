#pragma once

#include <memory>
#include <string>
#include <utility>

#include "api/runtime/schema.h"

namespace qs::api {

struct AnyRecord {
  const RecordType* Type = nullptr;
  const void* Record = nullptr;
};

// Records that stand in for one another know at run time what they are.
struct Record {
  virtual ~Record() = default;
  virtual const RecordType& GetRecordType() const = 0;
  // Without a type where the record carries no typed payload.
  virtual AnyRecord GetPayload() const { return {}; }

  std::string ToString() const;
};

// A record with a payload whose type its own "type" member decided.
template <class Carrier, class T>
struct Typed final : Carrier {
  std::shared_ptr<const T> Data;

  Typed() = default;
  explicit Typed(std::shared_ptr<const T> data) : Data(std::move(data)) {}

  AnyRecord GetPayload() const override { return {&RecordTypeOf<T>(), Data.get()}; }
};

}  // namespace qs::api
