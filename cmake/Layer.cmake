# A layer is one folder below src/, built as one library. Code includes its headers as
# "<layer>/<folder>/<File>.h". Each layer has an include root of its own that holds nothing but itself,
# so a file can only include what its layer is linked to: an arrow in the wrong direction doesn't build.
function(add_layer name)
  cmake_parse_arguments(LAYER "" "" "USES;LIBRARIES;PRIVATE_LIBRARIES" ${ARGN})
  set(root ${CMAKE_BINARY_DIR}/layers/${name})
  file(MAKE_DIRECTORY ${root})
  file(CREATE_LINK ${CMAKE_SOURCE_DIR}/src/${name} ${root}/${name} SYMBOLIC)

  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/${name}/*.cpp)
  list(FILTER sources EXCLUDE REGEX "/main.cpp$")
  add_library(${name} STATIC ${sources})
  add_library(layer::${name} ALIAS ${name})  # "debug" alone means something else to CMake
  list(TRANSFORM LAYER_USES PREPEND layer::)
  target_include_directories(${name} PUBLIC ${root})
  target_link_libraries(${name} PUBLIC ${LAYER_USES} ${LAYER_LIBRARIES} PRIVATE ${LAYER_PRIVATE_LIBRARIES} project_options)
  target_precompile_headers(${name} PRIVATE ${CMAKE_SOURCE_DIR}/cmake/common.pch.h)
endfunction()

# tests/<name>/ becomes one test program. `TestPaths.h` tells it where its files are. SHARDS tells how many processes
# share its tests.
function(add_layer_tests name)
  cmake_parse_arguments(TESTS "" "SHARDS" "" ${ARGN})
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tests/${name}/*.cpp)
  list(FILTER sources EXCLUDE REGEX "/engine/sample/")  # a program of its own
  if(NOT sources)
    return()
  endif()
  add_executable(${name}_tests ${sources})
  target_include_directories(${name}_tests PRIVATE ${CMAKE_SOURCE_DIR}/tests)
  target_link_libraries(${name}_tests PRIVATE layer::${name} ${TESTS_UNPARSED_ARGUMENTS} project_options GTest::gmock GTest::gtest GTest::gtest_main)
  target_precompile_headers(${name}_tests PRIVATE ${CMAKE_SOURCE_DIR}/cmake/tests.pch.h)
  if(NOT TESTS_SHARDS)
    set(TESTS_SHARDS 1)
  endif()
  foreach(shard RANGE 1 ${TESTS_SHARDS})
    set(test ${name})
    if(shard GREATER 1)
      string(APPEND test _${shard})
    endif()
    math(EXPR index "${shard} - 1")
    add_test(NAME ${test} COMMAND ${name}_tests --gtest_brief=1)
    set_tests_properties(${test} PROPERTIES TIMEOUT 300
      ENVIRONMENT "GTEST_TOTAL_SHARDS=${TESTS_SHARDS};GTEST_SHARD_INDEX=${index}")
  endforeach()
endfunction()

function(add_layer_benchmarks name)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/bench/${name}/*.cpp)
  list(FILTER sources EXCLUDE REGEX "/engine/sample/")
  if(NOT sources)
    return()
  endif()
  add_executable(${name}_bench EXCLUDE_FROM_ALL ${sources})
  target_include_directories(${name}_bench PRIVATE ${CMAKE_SOURCE_DIR}/bench ${CMAKE_SOURCE_DIR}/tests)
  target_link_libraries(${name}_bench PRIVATE layer::${name} ${ARGN} project_options benchmark::benchmark benchmark::benchmark_main)
  add_dependencies(bench ${name}_bench)
endfunction()
