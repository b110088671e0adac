/*
 * Gathers, from all tables added so far, the types whose module bears a given name. A result stays
 * as it was first found, so tables must be added before the first lookup of a layer they
 * contribute to.
 */
#include "core/utils/AssemblyUtility.h"

#include <algorithm>
#include <map>

#include "engine/base/Log.h"

namespace core {
namespace {

constexpr const char* kGame = "game";

std::vector<const engine::TypeTable*>& Tables()
{
    // Made on the first call, so a table can be added while other files' statics are still being
    // set up.
    static std::vector<const engine::TypeTable*> tables;
    return tables;
}

}  // namespace

void AssemblyUtility::AddTable(const engine::TypeTable& table)
{
    if (std::find(Tables().begin(), Tables().end(), &table) == Tables().end()) Tables().push_back(&table);
}

const Assembly* AssemblyUtility::LoadAssembly(const std::string& name)
{
    static std::map<std::string, Assembly> loaded;
    if (const auto known = loaded.find(name); known != loaded.end()) return &known->second;

    Assembly assembly{name, {}};
    for (const engine::TypeTable* table : Tables())
        for (const engine::Type* type : table->All())
            if (type->Module() == name) assembly.types.push_back(type);
    // An empty result is not kept, so a later call searches again. Map entries never move, so
    // pointers given out stay valid.
    return assembly.types.empty() ? nullptr : &loaded.emplace(name, std::move(assembly)).first->second;
}

const Assembly* AssemblyUtility::LoadGameAssembly()
{
    const Assembly* game = LoadAssembly(kGame);
    if (!game) engine::Log::Error("the game's code is missing: no layer named '{}' has added a class", kGame);
    return game;
}

}  // namespace core
