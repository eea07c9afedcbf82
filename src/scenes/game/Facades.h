#pragma once
#include "api/IOperationQueue.h"
#include "api/ISceneControls.h"
#include "base/Bytes.h"
#include "core/values/TypedValue.h"
#include "engine/math/Vector.h"
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"

// What the content needs of the rest of the program. Each operation resolves its service when it is called, and throws
// NullReferenceError while that is missing.
namespace game {

class DefinitionHandlerHostService final : public virtual Shared {
public:
    explicit DefinitionHandlerHostService(ServiceContainer& context) : context_(context) {}

    /// Saves the running game at once.
    void Save() const;
    static TypedValue MakeTextKey(std::string text) { return {IdentityKind::HandlerText, std::move(text)}; }
    /// The data must outlive the reader.
    DataReader OpenReader(std::span<const std::uint8_t> data) const { return {context_, data}; }
    DataWriter CreateWriter() const { return DataWriter(context_); }

private:
    ServiceContainer& context_;
};

class InputQueryService final : public virtual Shared {
public:
    /// In pixels from the screen's lower left.
    engine::Vector3 GetPointerPosition() const;
};

class TypedHandlerService final : public virtual Shared {
public:
    /// A fish that the player has come across in a scene.
    struct FoundFish {
        TypedValue species;
        float size = 0;
        int variant = 0;
    };

    explicit TypedHandlerService(ServiceContainer& context) : context_(context) {}

    const ISceneControls& Controls() const;
    /// Counts a decoration of this model as shown. Does nothing without a game.
    void ReportDecorationShown(const TypedValue& model) const;
    /// Offers the fish to the player. An unknown species is refused.
    OfferStatus SubmitRecordRequest(const FoundFish& fish) const;
    /// Returns an operation that is not enqueued yet.
    Ref<IQueuedOperation> CreateOperation(OperationSetup setup) const;

private:
    ServiceContainer& context_;
};

}
