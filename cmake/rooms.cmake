# A room is one folder of src/: an object library, since a linker would drop self-registering files from a
# static one. Its CMakeLists.txt is a line: room(physics LIBRARIES box2d), room(ui ROOMS core engine).

# room(NAME [ROOMS other...] [LIBRARIES lib...]): every .cpp below the calling folder, save those of a room within and
# main.cpp, which is a program's.
# The rooms named are those whose headers it may include, directly or through another room.
function(room NAME)
  cmake_parse_arguments(ARG "" "" "ROOMS;LIBRARIES" ${ARGN})
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/*.cpp)
  file(GLOB_RECURSE inner_rooms ${CMAKE_CURRENT_SOURCE_DIR}/*/CMakeLists.txt)
  foreach(file ${inner_rooms})
    get_filename_component(folder ${file} DIRECTORY)
    list(FILTER sources EXCLUDE REGEX "^${folder}/")
  endforeach()
  list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
  add_library(${NAME} OBJECT ${sources})
  target_include_directories(${NAME} PUBLIC ${PROJECT_SOURCE_DIR}/src)
  target_link_libraries(${NAME} PUBLIC ${ARG_LIBRARIES})
  foreach(other ${ARG_ROOMS})
    list(APPEND all ${other})
    get_property(more GLOBAL PROPERTY ROOMS_OF_${other})
    list(APPEND all ${more})
  endforeach()
  list(REMOVE_DUPLICATES all)
  set_property(GLOBAL PROPERTY ROOMS_OF_${NAME} ${all})
endfunction()

# link_rooms(PROGRAM room...): the rooms with all that they stand on.
function(link_rooms PROGRAM)
  foreach(room ${ARGN})
    get_property(more GLOBAL PROPERTY ROOMS_OF_${room})
    list(APPEND all ${room} ${more})
  endforeach()
  list(REMOVE_DUPLICATES all)
  target_link_libraries(${PROGRAM} PRIVATE ${all})
endfunction()

# room_tests(ROOM [other rooms...]): the calling folder's *_test.cpp as one program, its *_bench.cpp as
# another, which only the bench preset builds.
function(room_tests ROOM)
  file(GLOB tests CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/*_test.cpp)
  if(tests)
    add_executable(test_${ROOM} ${tests})
    target_include_directories(test_${ROOM} PRIVATE ${PROJECT_SOURCE_DIR})
    link_rooms(test_${ROOM} ${ARGV})
    target_link_libraries(test_${ROOM} PRIVATE GTest::gtest_main)
    gtest_discover_tests(test_${ROOM} DISCOVERY_MODE PRE_TEST WORKING_DIRECTORY ${PROJECT_SOURCE_DIR}
                         PROPERTIES TIMEOUT 300)
  endif()
  file(GLOB benches CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/*_bench.cpp)
  if(benches AND CMAKE_BUILD_TYPE STREQUAL "Release")
    add_executable(bench_${ROOM} ${benches} ${PROJECT_SOURCE_DIR}/tests/support/bench.cpp)
    set_target_properties(bench_${ROOM} PROPERTIES RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR})
    target_include_directories(bench_${ROOM} PRIVATE ${PROJECT_SOURCE_DIR})
    link_rooms(bench_${ROOM} ${ARGV})
  endif()
endfunction()
